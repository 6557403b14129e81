/*
 * Ties the camera choice of BlurredCanvas to the requests BlurController holds.
 */
namespace Foundation.Ui;

public sealed class CanvasCameraBlurController : BlurredCanvas<BlurController>;
