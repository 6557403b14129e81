using Engine;

namespace Foundation.Ui;

/// <summary>Moves a shader's time on in some frames only: effects that should look choppy.</summary>
public abstract class ShaderFPSSetterBase : Component
{
    private const int FullRate = 60;

    /// <summary>1 to 60; with any other number the shader's time stands still.</summary>
    [Serialized] private int targetFPS = FullRate;
    [Serialized] private string timePropertyName = "";

    private float curTime;
    private int remainingFramePerRender;

    protected abstract Material? TargetMaterial { get; }

    private int FramesPerRender => targetFPS == 0 ? 0 : FullRate / targetFPS;

    /// <summary>Writes the time as it is.</summary>
    public void UpdateShader() => TargetMaterial?.Set(timePropertyName, curTime);

    protected override void OnCreated() => remainingFramePerRender = FramesPerRender;

    protected override void OnFrame()
    {
        if (--remainingFramePerRender != 0) return;
        remainingFramePerRender = FramesPerRender;
        curTime += Time.Delta;
        UpdateShader();
    }
}

public sealed class RendererShaderFPSSetter : ShaderFPSSetterBase
{
    [Serialized] private MeshRenderer? targetRenderer;

    protected override Material? TargetMaterial => targetRenderer?.Material;
}

public sealed class UIShaderFPSSetter : ShaderFPSSetterBase
{
    [Serialized] private Image? targetImage;

    protected override Material? TargetMaterial => targetImage?.Material;
}
