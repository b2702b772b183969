#pragma once
#include "gamecore/tables/equip_growth.h"
#include "platform/node.h"

namespace kx {

// A centred row of stars, which overlap as needed to fit the node's width.
class StarRow : public Node {
public:
    using Star = EquipStarUpgradeTable::Star;
    explicit StarRow(Size size = {100, 24}) : Node(size) {}
    void refresh(const std::vector<Star>& stars);

protected:
    void draw(DrawList&, const Look&) override;

private:
    std::vector<Ref<Texture>> m_stars;
};

}  // namespace kx
