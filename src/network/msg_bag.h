#pragma once
#include "network/request.h"

namespace kx {

using SaleEntry = std::array<std::int64_t, 3>;  // resource type, id, count
using BoxChoice = std::array<int, 2>;           // place among the box's contents, from 1; how often it is chosen
inline constexpr int kMostBoxesAtOnce = 100;

struct GS_Bag_ItemSale_Req {
    std::vector<SaleEntry> SaleList;
};
REQUEST(GS_Bag_ItemSale_Req, SaleList)

// Part of the protocol, but no window sends it: expired props are sold with GS_Bag_ItemSale_Req like any others.
struct GS_Bag_LimitItemSale_Req {
    std::int64_t MailId = 0;
};
REQUEST(GS_Bag_LimitItemSale_Req, MailId)

struct GS_Bag_ItemCompose_Req {
    int TemplateId = 0;
    int Count = 0;
};
REQUEST(GS_Bag_ItemCompose_Req, TemplateId, Count)

struct GS_Bag_RandBoxOpen_Req {
    int TemplateId = 0;
    int Count = 0;
};
REQUEST(GS_Bag_RandBoxOpen_Req, TemplateId, Count)

struct GS_Bag_SelectBoxOpen_Req {
    int TemplateId = 0;
    std::vector<BoxChoice> OpenList;
};
REQUEST(GS_Bag_SelectBoxOpen_Req, TemplateId, OpenList)

struct GS_Bag_ComposeBoxOpen_Req {
    int TemplateId = 0;
    int Count = 0;
};
REQUEST(GS_Bag_ComposeBoxOpen_Req, TemplateId, Count)

}  // namespace kx
