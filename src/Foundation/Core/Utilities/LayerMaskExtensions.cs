/*
 * Takes a layer as contained when setting its bit leaves the mask unchanged, as mask 5 does for
 * layers 0 and 2, or when both numbers are equal.
 */
namespace Foundation.Core;

public static class LayerMaskExtensions
{
    public static bool IsInLayerMask(this int layerMask, int layer) => layerMask == layer || (layerMask | (1 << layer)) == layerMask;
}
