#pragma once
#include "platform/rig/skeleton_data.h"

namespace kx {

// Puts a picture together from drawings. The result is one drawing again, sharp in every size. Places have y
// pointing down, as drawings do.
class Collage {
public:
    explicit Collage(Size size) : m_size(size) {}

    // A drawing below assets/image, or "effect/parts/taiji", that fills an area.
    void add(std::string_view piece, const Rect& area, Color tint = {}, double opacity = 1);
    // The drawing in an existing file of the game. `place` maps its units to those of the collage.
    void lay(const std::string& file, const Affine& place, Color tint = {}, double opacity = 1,
             std::span<const Recolour> palette = {});
    // Text, centred on a point.
    void write(std::string_view words, Point middle, double size, Color color, double outline = 0);
    // A figure or effect in the middle of a clip, one of its bones at the origin of `place`.
    void pose(SkeletonData&, std::string_view clip, double time, const Affine& place, std::string_view bone = "root");
    // Nothing shows outside of an area with round corners.
    void crop(const Rect& area, double radius);

    Ref<Texture> texture() const;

private:
    // Gives its shapes as SVG. The worker thread that prints the picture calls it, and so does all reading and
    // recolouring.
    using Layer = std::function<std::string()>;
    Ref<Texture> textureOf(std::vector<Layer>) const;

    Size m_size;
    std::vector<Layer> m_layers;
    Layer m_outline;
};

}  // namespace kx
