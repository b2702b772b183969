#include "platform/draw/sheets.h"

#include "platform/draw/workers.h"

#include <cstring>
#include <limits>

namespace kx {
namespace {

constexpr int kSide = 2048;                  // of a shared sheet
constexpr int kLarge = 384 * 384;            // pictures of more pixels get a sheet of their own
constexpr long kBudget = 32L << 20;          // pixels on all sheets
constexpr int kWhite = 4;                    // side of the white corner of shared sheets, for plain colour
constexpr int kRefinedPerFrame = 192 * 192;  // pixels that are made anew only to be sharper
constexpr float kMostDetail = 6;      // flashes grow to thirty times their drawing, which has nothing finer to show
constexpr float kCostly = 200 * 200;  // pixels that take a noticeable part of a frame to make
constexpr float kMostStretch = 3;     // of a costly print while it moves, to be larger or smaller
constexpr std::chrono::milliseconds kPrintingTime{9},
    kLongestPrinting{100};  // of a frame; prints that were begun are finished
constexpr std::size_t kNothing = -1;

bool showsAny(std::span<const Vertex> corners, const Rect& clip) {
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    for (const Vertex& v : corners) {
        left = std::min(left, v.x), right = std::max(right, v.x);
        top = std::min(top, v.y), bottom = std::max(bottom, v.y);
    }
    return left < clip.x + clip.width && right > clip.x && top < clip.y + clip.height && bottom > clip.y;
}

// Finds the room that lies highest on the sheet and takes it. False when there is none.
bool take(Sheet& sheet, int columns, int rows, int& x, int& y) {
    auto& edge = sheet.edge;
    std::size_t best = edge.size();
    y = sheet.height - rows + 1;
    for (std::size_t i = 0; i < edge.size() && edge[i].x + columns <= sheet.width; ++i) {
        int top = 0;
        for (std::size_t j = i; j < edge.size() && edge[j].x < edge[i].x + columns; ++j) top = std::max(top, edge[j].y);
        if (top < y) best = i, y = top;
    }
    if (best == edge.size()) return false;
    x = edge[best].x;
    int end = x + columns;
    std::size_t covered = best;
    while (covered < edge.size() && edge[covered].x + edge[covered].width <= end) ++covered;
    if (covered < edge.size() && edge[covered].x < end)
        edge[covered].width -= end - edge[covered].x, edge[covered].x = end;
    edge.erase(edge.begin() + static_cast<std::ptrdiff_t>(best), edge.begin() + static_cast<std::ptrdiff_t>(covered));
    edge.insert(edge.begin() + static_cast<std::ptrdiff_t>(best), {x, columns, y + rows});
    return true;
}

}  // namespace

Sheets& sheets() {
    static auto* one = new Sheets;
    return *one;
}

std::span<const DrawCall> Sheets::settle(DrawList& list) {
    ++m_frame;
    m_refined = 0;
    m_calls.clear();
    m_chosen.clear();
    auto runs = list.runs();
    auto corners = [&](std::size_t i) {
        std::size_t first = static_cast<std::size_t>(runs[i].firstVertex);
        std::size_t end =
            i + 1 < runs.size() ? static_cast<std::size_t>(runs[i + 1].firstVertex) : list.vertices().size();
        return list.vertices().subspan(first, end - first);
    };
    for (std::size_t i = 0; i < runs.size(); ++i) {
        m_chosen.push_back(runs[i].texture ? choose(runs[i], corners(i), list.exact()) : kNothing);
    }
    print();

    for (std::size_t i = 0; i < runs.size(); ++i) {
        const DrawList::Run& run = runs[i];
        int index;
        float u = 0, v = 0, wide = 0, high = 0;
        if (!run.texture) {
            index = !m_calls.empty() && sheet(m_calls.back().sheet).shared ? m_calls.back().sheet : plainSheet();
            u = v = kWhite / 2.f / kSide;
        } else {
            if (m_chosen[i] == kNothing) continue;
            const Texture::Print& print = run.texture->m_prints[m_chosen[i]];
            if (print.sheet < 0) continue;
            index = print.sheet;
            float width = static_cast<float>(sheet(index).width), height = static_cast<float>(sheet(index).height);
            u = static_cast<float>(print.x) / width, v = static_cast<float>(print.y) / height;
            wide = static_cast<float>(print.columns) / width, high = static_cast<float>(print.rows) / height;
        }
        for (Vertex& corner : corners(i)) corner.u = u + corner.u * wide, corner.v = v + corner.v * high;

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

std::span<const DrawCall> Sheets::settleInTime(DrawList& list) {
    // A machine whose frames are slow anyway takes more time, or its pictures would be missing for seconds.
    auto now = std::chrono::steady_clock::now();
    m_deadline = now + std::clamp<std::chrono::nanoseconds>((now - m_lastSettled) / 3, kPrintingTime, kLongestPrinting);
    auto calls = settle(list);
    m_deadline.reset();
    m_lastSettled = std::chrono::steady_clock::now();
    return calls;
}

// The print that serves for a size. A missing one is noted and made before anything is drawn.
std::size_t Sheets::choose(const DrawList::Run& run, std::span<const Vertex> corners, bool exact) {
    float width = std::sqrt(run.widthSq), height = std::sqrt(run.heightSq);
    if (width <= 0 || height <= 0) return kNothing;
    const Texture& texture = *run.texture;
    width = std::min(width, texture.size().width * kMostDetail),
    height = std::min(height, texture.size().height * kMostDetail);
    if (texture.m_soft) width = texture.size().width, height = texture.size().height;  // one print serves for all
    // What is large and changes its size makes do with a print that fits less well: nobody sees that in motion.
    bool costly = width * height > kCostly && !exact;
    float leastFit = costly ? 1 / kMostStretch : 0.9f, mostFit = costly ? kMostStretch : 2.2f;
    auto& prints = texture.m_prints;
    std::size_t best = kNothing, spare = prints.size();
    float closest = std::numeric_limits<float>::max();
    bool grows = false;
    for (std::size_t i = 0; i < prints.size(); ++i) {
        const Texture::Print& p = prints[i];
        if (p.width == 0 || (p.sheet >= 0 && sheet(p.sheet).age != p.age)) {
            spare = i;
            continue;
        }
        float wide = p.width / width, high = p.height / height;
        bool same = std::abs(p.width - width) < 0.6f && std::abs(p.height - height) < 0.6f;
        float least = std::min(wide, high), most = std::max(wide, high);
        float misfit = least > 0.9f ? most : mostFit / least;  // a sharp one goes first
        if (same || (least > leastFit && most < mostFit && misfit < closest)) best = i, closest = misfit;
        if (same) break;
        if (least > 0.5f && least <= 0.9f) grows = true;  // else it has leapt to another size
    }
    bool found = best != kNothing && std::abs(prints[best].width - width) < 0.6f &&
                 std::abs(prints[best].height - height) < 0.6f;
    if (found || (best != kNothing && !exact && !standsStill(texture, width, height))) {
        if (prints[best].sheet >= 0) sheet(prints[best].sheet).lastFrame = m_frame;
        return best;
    }
    if (!showsAny(corners, run.clip)) return best;
    if (best != kNothing) m_refined += static_cast<int>(width * height);
    else if (grows && !exact && !costly) width *= 1.5f, height *= 1.5f;  // so that the next frames need none
    if (spare == prints.size()) prints.emplace_back();
    prints[spare] = {width, height, -1, 0, 0, 0, 0, 0};
    m_jobs.push_back({&texture, spare, best != kNothing || grows});
    return spare;
}

// Whether the size has been shown for some frames, and there is time to make its own print.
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
            return wish.frames >= 5 && m_refined < kRefinedPerFrame;
        }
    }
    if (spare == wishes.size()) wishes.emplace_back();
    wishes[spare] = {width, height, m_frame, 0};
    return false;
}

void Sheets::print() {
    if (m_jobs.empty()) return;
    auto draw = [this](Job& job) {
        bool late = m_deadline && std::chrono::steady_clock::now() > *m_deadline;
        if (late && !job.replaces && &job != &m_jobs.front()) return;
        job.made = true;
        const Texture::Print& p = job.texture->m_prints[job.print];
        auto pixels = [](float side) { return std::clamp(static_cast<int>(side + 0.5f), 1, kSide); };
        job.image = job.texture->image(pixels(p.width), pixels(p.height));
        for (Color& c : job.image.pixels) {
            if (c.a == 255) continue;
            auto times = [&](std::uint8_t channel) { return static_cast<std::uint8_t>((channel * c.a + 127) / 255); };
            c = {times(c.r), times(c.g), times(c.b), c.a};
        }
    };
    // Large ones first and in turn: each keeps all processors busy.
    auto size = [](const Job& job) {
        const Texture::Print& p = job.texture->m_prints[job.print];
        return p.width * p.height;
    };
    std::sort(m_jobs.begin(), m_jobs.end(), [&](const Job& a, const Job& b) { return size(a) > size(b); });
    std::size_t large = 0;
    while (large < m_jobs.size() && size(m_jobs[large]) > 512 * 512) draw(m_jobs[large++]);
    inParallel(m_jobs.size() - large, [&](std::size_t i) { draw(m_jobs[large + i]); });
    for (Job& job : m_jobs) {
        Texture::Print& print = job.texture->m_prints[job.print];
        if (job.made) put(job.image, print);
        else print.width = 0;  // free again: the next frame asks anew
    }
    m_jobs.clear();
}

// The border of each print is repeated once around it: filtering reaches half a pixel outside.
void Sheets::put(const Image& image, Texture::Print& print) {
    if (image.pixels.empty()) return;
    int columns = image.width + 2, rows = image.height + 2, index = -1, x = 0, y = 0;
    if (image.width * image.height > kLarge || std::max(columns, rows) > kSide / 2) {
        index = start(columns, rows, false);
    } else {
        for (int i = 0; i < count() && index < 0; ++i)
            if (sheet(i).shared && take(sheet(i), columns, rows, x, y)) index = i;
        if (index < 0) {
            start(kSide, kSide, true);
            return put(image, print);
        }
    }
    Sheet& to = sheet(index);
    to.lastFrame = m_frame;
    for (int row = 0; row < rows; ++row) {
        const Color* from =
            &image.pixels[static_cast<std::size_t>(std::clamp(row - 1, 0, image.height - 1) * image.width)];
        Color* line = &to.pixels[static_cast<std::size_t>((y + row) * to.width + x)];
        line[0] = from[0];
        std::memcpy(line + 1, from, static_cast<std::size_t>(image.width) * sizeof(Color));
        line[columns - 1] = from[image.width - 1];
    }
    to.changedFrom = to.changedTo > to.changedFrom ? std::min(to.changedFrom, y) : y;
    to.changedTo = std::max(to.changedTo, y + rows);
    print.sheet = index, print.age = to.age;
    print.x = x + 1, print.y = y + 1, print.columns = image.width, print.rows = image.height;
}

int Sheets::start(int width, int height, bool shared) {
    auto pixels = [](const Sheet& sheet) { return static_cast<long>(sheet.width) * sheet.height; };
    long all = static_cast<long>(width) * height;
    for (Sheet& one : m_sheets) all += pixels(one);
    while (all > kBudget) {
        Sheet* oldest = nullptr;
        for (Sheet& one : m_sheets)
            if (one.width > 0 && one.lastFrame != m_frame && (!oldest || one.lastFrame < oldest->lastFrame))
                oldest = &one;
        if (!oldest) break;
        all -= pixels(*oldest);
        *oldest = Sheet{.age = oldest->age + 1};
    }
    std::size_t index = 0;
    while (index < m_sheets.size() && m_sheets[index].width > 0) ++index;
    if (index == m_sheets.size()) m_sheets.emplace_back();
    Sheet& sheet = m_sheets[index];
    sheet.width = width, sheet.height = height, sheet.shared = shared, sheet.lastFrame = m_frame;
    sheet.pixels.reset(static_cast<Color*>(std::calloc(static_cast<std::size_t>(pixels(sheet)), sizeof(Color))));
    if (shared) {
        for (int y = 0; y < kWhite; ++y)
            std::fill_n(&sheet.pixels[static_cast<std::size_t>(y * width)], kWhite, Color{});
        sheet.edge = {{0, kWhite, kWhite}, {kWhite, width - kWhite, 0}};
        sheet.changedTo = kWhite;
    }
    return static_cast<int>(index);
}

int Sheets::plainSheet() {
    for (int i = 0; i < count(); ++i)
        if (sheet(i).shared) return i;
    return start(kSide, kSide, true);
}

}  // namespace kx
