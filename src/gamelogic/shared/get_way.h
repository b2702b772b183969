#pragma once
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/table_view.h"

namespace kx {

// Lists the sources of a resource: story and elite levels, which can be swept from here, and other functions.
class kxGetWayList {
public:
    // Following a row hides `host`. The window `from` is shown again when the destination closes.
    kxGetWayList(kxTableViewHelper& list, kxBaseWnd& host) : m_list(list), m_host(host) {}
    void refresh(EResourceType type, int id, kxBaseWnd* from = nullptr);
    void refreshElites();

private:
    void addTitle(std::string_view title);
    void addLevel(int levelId, bool elite);
    void addWay(EItemGetWayType way);
    void addCompose(int itemId);
    Panel& add(std::string_view layout);
    void follow(const std::function<void()>& go);

    kxTableViewHelper& m_list;
    kxBaseWnd& m_host;
    Weak<kxBaseWnd> m_from;
    std::vector<std::pair<int, Panel*>> m_elites;
};

// The where-to-get window, which shows the sources of any resource.
class kxGetWayWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/shared/getway",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close};
    kxGetWayWnd();
    void refresh(EResourceType type, int id, kxBaseWnd* from = nullptr, std::int64_t need = 0);

private:
    void refreshDetail();

    kxItem& m_item = get<kxItem>("item");
    Label &m_name = get<Label>("name"), &m_count = get<Label>("count");
    kxGetWayList m_ways{get<kxTableViewHelper>("list"), *this};
    EResourceType m_type{};
    int m_id = 0;
    std::int64_t m_need = 0;
};

// Shows a hero's skills and the sources of the hero's fragments.
class kxGetWayNewHeroWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/getway_newhero", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxGetWayNewHeroWnd();
    void refresh(int heroId);

private:
    void refreshCount();

    kxItem& m_item = get<kxItem>("item");
    std::vector<kxItem*> m_skills = getAll<kxItem>("skill");
    kxGetWayList m_ways{get<kxTableViewHelper>("list"), *this};
    int m_heroId = -1;
};

}  // namespace kx
