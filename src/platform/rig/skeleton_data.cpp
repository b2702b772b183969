/*
 * Turns a rig and a look into what a figure is drawn from: the root transform at once, the list of
 * pictures and texts on the first call of pieces(). Part measures are cached by folder, and loaded
 * drawings by file and palette, so figures with equal looks share textures. purgeParts() drops the
 * drawings that nobody but the cache holds.
 */
#include "platform/rig/skeleton_data.h"

#include "platform/log.h"
#include "platform/sys/data_file.h"

#include <unordered_map>

namespace kx {
namespace {

struct Part {
    Rect area;  // relative to the joint, which is the drawing's pivot
    bool soft;  // light or wet ink, which has no edge to keep sharp
};

const std::map<std::string, Part>& partsIn(const std::string& folder) {
    static std::map<std::string, std::map<std::string, Part>> known;
    auto [found, fresh] = known.try_emplace(folder);
    if (!fresh) return found->second;
    JsonDoc json = readJsonFile(folder + "/parts.json");
    JsonView parts = json.root();
    for (std::size_t i = 0; i < parts.size(); ++i) {
        auto at = [part = parts.at(i)](const char* name, std::size_t k) { return part[name].at(k).real().value_or(0); };
        double width = at("size", 0), height = at("size", 1);
        // The pivot counts from the upper left corner, while a Rect starts at its lower left with
        // y upwards. A size of 40 by 100 with the pivot at 10, 30 becomes x = -10 and y = 30 - 100
        // = -70.
        Rect area(-at("pivot", 0), at("pivot", 1) - height, width, height);
        found->second.emplace(parts.name(i), Part{area, parts.at(i)["soft"].integer().value_or(0) != 0});
    }
    return found->second;
}

std::unordered_map<std::string, Ref<Texture>>& partPictures() {
    static auto* pictures = new std::unordered_map<std::string, Ref<Texture>>;
    return *pictures;
}

Ref<Texture> partPicture(const std::string& file, std::span<const Recolour> palette) {
    std::string key = file;
    // Just the target colours enter the key, as raw bytes, so palettes for one file with equal
    // targets share a picture.
    for (const Recolour& one : palette) key.append(reinterpret_cast<const char*>(&one.to), sizeof one.to);
    auto [found, fresh] = partPictures().try_emplace(std::move(key));
    // A null result stays cached, so a failed load is not tried again before purgeParts().
    if (fresh) found->second = loadDrawing(file, palette);
    return found->second;
}

}  // namespace

SkeletonData::SkeletonData(std::shared_ptr<const Rig> rig, const Look& look) : m_rig(std::move(rig)), m_look(look) {
    // Mirroring and a negative scale both turn the x axis alone, and together they cancel out: -2
    // with `mirrored` gives 2 across and 2 up.
    float width = static_cast<float>(look.mirrored ? -look.scale : look.scale);
    m_root = {width, 0, 0, std::abs(width), 0, 0};
}

double SkeletonData::clipLength(std::string_view name) const {
    int clip = m_rig->clip(name);
    return clip < 0 ? 0 : m_rig->length(clip);
}

// Clip lengths and bones need no pictures, so the pieces are loaded on first use.
const std::vector<SkeletonData::Piece>& SkeletonData::pieces() {
    if (!m_pieces.empty()) return m_pieces;
    auto& parts = partsIn(m_look.folder);
    for (const Rig::Slot& slot : m_rig->slots()) {
        auto worn = m_look.parts.find(slot.name);
        const std::string& part = worn != m_look.parts.end() ? worn->second : slot.part;
        if (auto found = parts.find(part); found != parts.end()) {
            std::string file = str(m_look.folder, "/parts/", part, ".svg");
            Ref<Texture> picture = partPicture(file, m_look.palette);
            if (picture && found->second.soft) picture->setSoft();
            m_pieces.push_back({&slot, file, found->second.area, picture});
        } else if (!slot.text.empty()) {
            m_pieces.push_back({&slot, {}, {}, nullptr});
        } else if (!part.empty()) {
            echoWarning("no part ", part, " in ", m_look.folder);
        }
    }
    return m_pieces;
}

void purgeParts() {
    // The one holder left is the cache itself.
    std::erase_if(partPictures(), [](auto& entry) { return !entry.second || entry.second->holders() == 1; });
}

}  // namespace kx
