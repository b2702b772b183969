#pragma once
#include "platform/draw/pictures.h"
#include "platform/rig/rig.h"

namespace kx {

// A rig in its clothes and colours: what all skeletons of one path share.
class SkeletonData : public Object {
public:
    struct Look {
        std::string folder;                              // holds parts.json and parts/
        std::map<std::string, std::string> parts = {};   // by slot, for rigs whose slots name none
        std::vector<Recolour> palette = {};
        double scale = 1;                                // a negative one turns it to the other side
        bool mirrored = false;
    };
    SkeletonData(std::shared_ptr<const Rig>, const Look&);

    const Rig& rig() const { return *m_rig; }
    const Affine& root() const { return m_root; }
    double clipLength(std::string_view clip) const;  // 0 when there is none

    struct Piece {
        const Rig::Slot* slot;
        std::string part;
        Rect area;             // on the slot; without one the slot shows its text
        Ref<Texture> picture;
    };
    // Back to front, with pictures fit for showing them so many times their size. Pictures are drawn when
    // first asked for; lengths and bones need none.
    const std::vector<Piece>& pieces(double size);

private:
    std::shared_ptr<const Rig> m_rig;
    std::string m_folder;
    std::vector<Recolour> m_palette;
    Affine m_root;
    std::vector<Piece> m_pieces;
    double m_sharpness = 0;
};

void purgeParts();  // pictures that no skeleton data holds

}  // namespace kx
