#pragma once
#include "platform/draw/pictures.h"
#include "platform/rig/rig.h"

namespace kx {

// A rig with its parts and colours: what all skeletons of one path share.
class SkeletonData : public Object {
public:
    struct Look {
        std::string folder;                             // holds parts.json and parts/
        std::map<std::string, std::string> parts = {};  // by slot, for rigs whose slots name none
        std::vector<Recolour> palette = {};
        double scale = 1;  // a negative one turns it to the other side
        bool mirrored = false;
    };
    SkeletonData(std::shared_ptr<const Rig>, const Look&);

    const Rig& rig() const { return *m_rig; }
    const Look& look() const { return m_look; }
    const Affine& root() const { return m_root; }
    double clipLength(std::string_view clip) const;  // 0 when there is none

    struct Piece {
        const Rig::Slot* slot;
        std::string file;
        Rect area;             // of the picture, on the slot
        Ref<Texture> picture;  // none: it shows the slot's text
    };
    const std::vector<Piece>& pieces();  // back to front

    // A second figure that hangs on a bone of every skeleton made from this: the hero on a poster.
    struct Guest {
        Ref<SkeletonData> data;
        std::string bone;
        double scale = 1;
    };
    const Guest& guest() const { return m_guest; }
    void setGuest(Guest guest) { m_guest = std::move(guest); }

private:
    std::shared_ptr<const Rig> m_rig;
    Look m_look;
    Affine m_root;
    std::vector<Piece> m_pieces;
    Guest m_guest;
};

void purgeParts();  // pictures that no skeleton data holds

}  // namespace kx
