#include "platform/draw/sheets.h"

#include <malloc.h>

#include <limits>
#include <set>

namespace kx {
namespace {

constexpr long kBudget = 32L << 20;  // pixels on all sheets

// One print in use keeps its whole sheet, so the prints in use must not be scattered. New prints go to the newest
// shared sheets only, and those on an old sheet are made again when they are used, which sets the old sheet free.
constexpr unsigned kOpenSheets = 2, kYoungSheets = 16;

// ---- Sizes of prints, in pixels ----
constexpr int kQuick = 160 * 160;     // up to here a print is worth a short wait: text, icons, heads
constexpr float kCostly = 200 * 200;  // from here on a picture that changes its size is printed less often
constexpr int kLarge = 384 * 384;     // from here on a print gets a sheet of its own
constexpr int kLongestSide = 2048;
constexpr float kPreviewScale = 0.2f;

// ---- How well a print must fit, as its size divided by the size shown ----
constexpr float kLeastFit = 0.9f, kMostFit = 2.2f;
constexpr float kMostStretch = 3;  // of a costly print, either way: nobody sees the blur in motion
constexpr float kGrowth = 1.5f;    // a growing picture is printed so much larger, to serve the next frames too
constexpr float kMostDetail = 6;   // flashes grow to thirty times their drawing, which has nothing finer to show

// ---- What one frame does ----
constexpr std::chrono::milliseconds kQuickWait{8};
constexpr long kUploadedPerFrame = 3L << 20;  // pixels; further prints that are done wait for the next frame
constexpr int kRefinedPerFrame = 192 * 192;   // pixels that are ordered only to be sharper
constexpr int kStillFrames = 5;

constexpr std::size_t kNothing = -1;
constexpr int kOrdered = -1, kBlank = -2;  // in place of the sheet of a print that is being made, or has no pixels

std::span<Vertex> cornersOf(DrawList& list, std::size_t run) {
    auto runs = list.runs();
    auto first = static_cast<std::size_t>(runs[run].firstVertex);
    auto end = run + 1 < runs.size() ? static_cast<std::size_t>(runs[run + 1].firstVertex) : list.vertices().size();
    return list.vertices().subspan(first, end - first);
}

// Of the box around the corners, within the clip.
float seenArea(std::span<const Vertex> corners, const Rect& clip) {
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    for (const Vertex& v : corners) {
        left = std::min(left, v.x), right = std::max(right, v.x);
        top = std::min(top, v.y), bottom = std::max(bottom, v.y);
    }
    return std::max(0.f, std::min(right, clip.x + clip.width) - std::max(left, clip.x)) *
           std::max(0.f, std::min(bottom, clip.y + clip.height) - std::max(top, clip.y));
}

long pixelsOf(const Sheet& sheet) { return static_cast<long>(sheet.width()) * sheet.height(); }
Urgency urgencyOf(float area) { return area <= kQuick ? Urgency::Quick : Urgency::Needed; }

}  // namespace

Sheets& sheets() {
    static auto* one = new Sheets;
    return *one;
}

// By default the allocator keeps the freed pixels of large prints in the arena of each worker, which doubles the size
// of the process. With these thresholds it returns them to the system.
Sheets::Sheets() {
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 4 << 20);
}

std::span<const DrawCall> Sheets::settle(DrawList& list) {
    for (int i = 0; i < count(); ++i)
        if (sheet(i).isOnCard()) drop(i);  // the caller needs the pixels in memory
    beginFrame(list);
    orderNeeded();
    for (auto order = m_orders.rbegin(); order != m_orders.rend(); ++order)  // the workers begin at the other end
        if (order->needed) order->job.runHere();
    std::erase_if(m_orders, [this](Order& order) {
        if (order.needed) put(order.job.take(), order.choice);
        return order.needed;
    });
    return makeCalls(list);
}

std::span<const DrawCall> Sheets::settleInTime(DrawList& list) {
    m_running = true;
    beginFrame(list);
    orderPreviews();
    orderNeeded();
    auto deadline = std::chrono::steady_clock::now() + kQuickWait;
    for (Order& order : m_orders)
        if (order.job.urgency() == Urgency::Quick) order.job.waitUntil(deadline);
    collect();
    return makeCalls(list);
}

void Sheets::printAhead(DrawList& list) {
    if (!m_running) return;
    chooseAll(list);
    orderPreviews();
    for (const Choice& choice : std::exchange(m_new, {})) order(choice, Urgency::Ahead);
}

// ---- Choosing prints ----

void Sheets::beginFrame(DrawList& list) {
    ++m_frame;
    m_refined = 0;
    for (int i = 0; i < count(); ++i)
        if (sheet(i).isOrphan()) drop(i);
    chooseAll(list);
}

void Sheets::chooseAll(DrawList& list) {
    m_chosen.clear();
    for (std::size_t i = 0; const DrawList::Run& run : list.runs()) {
        m_chosen.push_back({run.texture, run.texture ? choose(run, cornersOf(list, i), list.exact()) : kNothing});
        ++i;
    }
}

// The print that serves for a run. If there is none, a new one is listed in m_new.
std::size_t Sheets::choose(const DrawList::Run& run, std::span<const Vertex> corners, bool exact) {
    float width = std::sqrt(run.widthSq), height = std::sqrt(run.heightSq);
    if (width <= 0 || height <= 0) return kNothing;
    const Texture& texture = *run.texture;
    width = std::min(width, texture.size().width * kMostDetail);
    height = std::min(height, texture.size().height * kMostDetail);
    if (texture.m_soft) width = texture.size().width, height = texture.size().height;  // one print serves for all
    bool costly = width * height > kCostly && !exact;
    float leastFit = costly ? 1 / kMostStretch : kLeastFit, mostFit = costly ? kMostStretch : kMostFit;
    auto& prints = texture.m_prints;
    std::size_t best = kNothing;
    float closest = std::numeric_limits<float>::max();
    bool same = false, grows = false;
    for (std::size_t i = 0; i < prints.size() && !same; ++i) {
        const Texture::Print& p = prints[i];
        if (isDropped(p)) continue;
        if (p.sheet >= 0 && sheet(p.sheet).isShared() && !isAmongNewest(p.sheet, kYoungSheets)) continue;
        same = std::abs(p.width - width) < 0.6f && std::abs(p.height - height) < 0.6f;
        float wide = p.width / width, high = p.height / height;
        float least = std::min(wide, high), most = std::max(wide, high);
        float misfit = least > kLeastFit ? most : mostFit / least;  // a sharp print is preferred
        if (same || (least > leastFit && most < mostFit && misfit < closest)) best = i, closest = misfit;
        if (least > 0.5f && least <= kLeastFit) grows = true;  // with a smaller print, the size has jumped instead
    }
    if (best != kNothing && prints[best].sheet >= 0) slot(prints[best].sheet).lastFrame = m_frame;
    if (same || (best != kNothing && !exact && !standsStill(texture, width, height))) return best;
    if (seenArea(corners, run.clip) <= 0) return best;
    if (best != kNothing) m_refined += static_cast<int>(width * height);
    else if (grows && !exact && !costly) width *= kGrowth, height *= kGrowth;
    return m_new.emplace_back(addPrint(texture, width, height)).index;
}

Sheets::Choice Sheets::addPrint(const Texture& texture, float width, float height) {
    auto& prints = texture.m_prints;
    auto spare = std::ranges::find_if(prints, [this](const Texture::Print& print) { return isDropped(print); });
    if (spare == prints.end()) spare = prints.emplace(spare);
    *spare = {width, height, kOrdered, 0, 0, 0, 0, 0};
    return {&texture, static_cast<std::size_t>(spare - prints.begin())};
}

// Whether the picture has had this size for some frames, and this frame may order another exact print.
bool Sheets::standsStill(const Texture& texture, float width, float height) {
    auto& wishes = texture.m_wishes;
    std::size_t spare = wishes.size();
    for (std::size_t i = 0; i < wishes.size(); ++i) {
        Texture::Wish& wish = wishes[i];
        if (m_frame - wish.frame > 2) {
            spare = i;
        } else if (std::abs(wish.width - width) < 0.05f && std::abs(wish.height - height) < 0.05f) {
            if (wish.frame != m_frame) ++wish.frames;
            wish.frame = m_frame;
            return wish.frames >= kStillFrames && m_refined < kRefinedPerFrame;
        }
    }
    if (spare == wishes.size()) wishes.emplace_back();
    wishes[spare] = {width, height, m_frame, 0};
    return false;
}

// ---- Making prints ----

void Sheets::order(const Choice& choice, Urgency urgency) {
    auto pixels = [](float side) { return std::clamp(static_cast<int>(side + 0.5f), 1, kLongestSide); };
    const Texture::Print& print = choice.print();
    m_orders.push_back({choice, PrintJob(*choice.texture, pixels(print.width), pixels(print.height), urgency)});
}

// A larger print can take several frames. A picture that has no other print gets a small one first, so that it is
// briefly blurred instead of missing.
void Sheets::orderPreviews() {
    for (const Choice& choice : m_new) {
        float width = choice.print().width, height = choice.print().height;
        if (width * height > kQuick && !nearestPrint(choice))
            order(addPrint(*choice.texture, width * kPreviewScale, height * kPreviewScale), Urgency::Quick);
    }
}

// Orders the new prints of this frame, and hurries those that were ordered ahead and are needed now.
void Sheets::orderNeeded() {
    for (const Choice& choice : std::exchange(m_new, {}))
        order(choice, urgencyOf(choice.print().width * choice.print().height));
    if (m_orders.empty()) return;
    std::set<Choice> awaited;
    for (const Choice& choice : m_chosen)
        if (choice.index != kNothing && choice.print().sheet == kOrdered) awaited.insert(choice);
    for (Order& order : m_orders)
        if ((order.needed = awaited.contains(order.choice)))
            order.job.hurry(urgencyOf(static_cast<float>(order.job.area())));
}

bool Sheets::isPrinting() const {
    return std::ranges::any_of(m_orders, [](const Order& order) { return !order.job.isDone(); });
}

// Puts the prints that are done on sheets: first those that the frame needs.
void Sheets::collect() {
    long pixels = 0;
    for (bool needed : {true, false}) {
        std::erase_if(m_orders, [&](Order& order) {
            bool quick = order.job.urgency() == Urgency::Quick;
            if (order.needed != needed || (pixels > kUploadedPerFrame && !quick) || !order.job.isDone()) return false;
            pixels += order.job.area();
            put(order.job.take(), order.choice);
            return true;
        });
    }
}

void Sheets::put(Image image, const Choice& choice) {
    Texture::Print& print = choice.print();
    print.sheet = kBlank;
    if (image.pixels.empty()) return;
    print.columns = image.width - 2, print.rows = image.height - 2;  // without the repeated edge
    std::optional<Sheet::Place> place;
    if (image.width * image.height > kLarge || std::max(image.width, image.height) > Sheet::kSide) {
        print.sheet = addSheet(Sheet(std::move(image), *choice.texture));
        place = {0, 0};
    }
    for (int i = 0; i < count() && !place; ++i)
        if (isAmongNewest(i, kOpenSheets) && (place = sheet(i).add(image))) print.sheet = i;
    if (!place) {
        print.sheet = addSheet(Sheet::shared());
        place = sheet(print.sheet).add(image);
    }
    print.x = place->x + 1, print.y = place->y + 1;
    print.age = slot(print.sheet).age;
    slot(print.sheet).lastFrame = m_frame;
}

// ---- Draw calls ----

// The chosen print, or while that is being made, the one that is nearest to it in size.
const Texture::Print* Sheets::nearestPrint(const Choice& choice) {
    const Texture::Print &wanted = choice.print(), *nearest = nullptr;
    if (wanted.sheet >= 0) return &wanted;
    auto distance = [&](const Texture::Print& print) { return std::abs(std::log(print.width / wanted.width)); };
    for (const Texture::Print& print : choice.texture->m_prints)
        if (isOnSheet(print) && (!nearest || distance(print) < distance(*nearest))) nearest = &print;
    if (nearest) slot(nearest->sheet).lastFrame = m_frame;
    return nearest;
}

std::span<const DrawCall> Sheets::makeCalls(DrawList& list) {
    m_calls.clear();
    m_missingArea = 0;
    auto runs = list.runs();
    for (std::size_t i = 0; i < runs.size(); ++i) {
        const DrawList::Run& run = runs[i];
        int index;
        float u = 0, v = 0, wide = 0, high = 0;
        if (!run.texture) {
            index = !m_calls.empty() && sheet(m_calls.back().sheet).isShared() ? m_calls.back().sheet : plainSheet();
            u = v = Sheet::kWhite / 2.f / Sheet::kSide;
        } else {
            if (m_chosen[i].index == kNothing) continue;
            const Texture::Print* print = nearestPrint(m_chosen[i]);
            if (!print) {
                if (m_chosen[i].print().sheet == kOrdered) m_missingArea += seenArea(cornersOf(list, i), run.clip);
                continue;
            }
            index = print->sheet;
            float width = static_cast<float>(sheet(index).width()), height = static_cast<float>(sheet(index).height());
            u = static_cast<float>(print->x) / width, v = static_cast<float>(print->y) / height;
            wide = static_cast<float>(print->columns) / width, high = static_cast<float>(print->rows) / height;
        }
        for (Vertex& corner : cornersOf(list, i)) corner.u = u + corner.u * wide, corner.v = v + corner.v * high;

        int end = i + 1 < runs.size() ? runs[i + 1].firstIndex : static_cast<int>(list.indices().size());
        if (!m_calls.empty()) {
            DrawCall& last = m_calls.back();
            if (last.sheet == index && last.clip == run.clip && last.firstIndex + last.indexCount == run.firstIndex) {
                last.indexCount = end - last.firstIndex;
                continue;
            }
        }
        m_calls.push_back({index, run.clip, run.firstIndex, end - run.firstIndex});
    }
    return m_calls;
}

// ---- Sheets ----

long Sheets::pixelCount() const {
    long all = 0;
    for (const Slot& one : m_slots) all += pixelsOf(one.sheet);
    return all;
}

bool Sheets::isAmongNewest(int index, unsigned sharedSheets) {
    return sheet(index).isShared() && m_sharedCount - slot(index).number < sharedSheets;
}

void Sheets::drop(int index) { slot(index) = {.age = slot(index).age + 1}; }

// The sheets of the present frame stay, even if they exceed the budget.
int Sheets::addSheet(Sheet added) {
    while (pixelCount() + pixelsOf(added) > kBudget) {
        auto oldest = std::ranges::min_element(
            m_slots, {}, [this](const Slot& one) { return one.sheet.width() > 0 ? one.lastFrame : m_frame; });
        if (oldest->sheet.width() == 0 || oldest->lastFrame == m_frame) break;
        drop(static_cast<int>(oldest - m_slots.begin()));
    }
    int index = 0;
    while (index < count() && sheet(index).width() > 0) ++index;
    if (index == count()) m_slots.emplace_back();
    if (added.isShared()) slot(index).number = ++m_sharedCount;
    slot(index).sheet = std::move(added);
    slot(index).lastFrame = m_frame;
    return index;
}

int Sheets::plainSheet() {
    for (int i = 0; i < count(); ++i) {
        if (!isAmongNewest(i, 1)) continue;
        slot(i).lastFrame = m_frame;
        return i;
    }
    return addSheet(Sheet::shared());
}

}  // namespace kx
