#include "platform/rig/skeleton_data.h"

#include "platform/log.h"
#include "platform/sys/files.h"

#include <unordered_map>

namespace kx {
namespace {

// A part's box on the joint, which is the drawing's pivot.
const std::map<std::string, Rect>& partAreas(const std::string& folder) {
    static std::map<std::string, std::map<std::string, Rect>> known;
    auto [found, fresh] = known.try_emplace(folder);
    if (!fresh) return found->second;
    auto json = JsonDoc::parse(readFile(folder + "/parts.json").value_or(""));
    JsonView parts = json ? json->root() : JsonView();
    if (!parts) echoWarning("no parts in ", folder);
    for (std::size_t i = 0; i < parts.size(); ++i) {
        auto at = [part = parts.at(i)](const char* name, std::size_t k) { return part[name].at(k).real().value_or(0); };
        double width = at("size", 0), height = at("size", 1);
        found->second.emplace(parts.name(i), Rect(-at("pivot", 0), at("pivot", 1) - height, width, height));
    }
    return found->second;
}

std::unordered_map<std::string, Ref<Texture>>& partPictures() {
    static auto* pictures = new std::unordered_map<std::string, Ref<Texture>>;
    return *pictures;
}

Ref<Texture> partPicture(const std::string& file, std::span<const Recolour> palette, double scale) {
    std::string key = str(file, ' ', scale);
    for (const Recolour& one : palette) key.append(reinterpret_cast<const char*>(&one.to), sizeof one.to);
    auto [found, fresh] = partPictures().try_emplace(std::move(key));
    if (fresh) found->second = loadDrawing(file, palette, scale);
    return found->second;
}

}  // namespace

SkeletonData::SkeletonData(std::shared_ptr<const Rig> rig, const Look& look)
    : m_rig(std::move(rig)), m_folder(look.folder), m_palette(look.palette) {
    double height = std::abs(look.scale);
    m_root = {static_cast<float>(look.mirrored ? -look.scale : look.scale), 0, 0, static_cast<float>(height), 0, 0};
    auto& areas = partAreas(m_folder);
    for (const Rig::Slot& slot : m_rig->slots()) {
        std::string part = slot.part;
        if (auto worn = look.parts.find(slot.name); worn != look.parts.end()) part = worn->second;
        if (part.empty() && slot.text.empty()) continue;
        auto area = areas.find(part);
        if (!part.empty() && area == areas.end()) echoWarning("no part ", part, " in ", m_folder);
        else m_pieces.push_back({&slot, part, part.empty() ? Rect() : area->second, nullptr});
    }
}

double SkeletonData::clipLength(std::string_view name) const {
    int clip = m_rig->clip(name);
    return clip < 0 ? 0 : m_rig->length(clip);
}

const std::vector<SkeletonData::Piece>& SkeletonData::pieces(double size) {
    static constexpr double steps[] = {0.5, 1, 1.5, 2, 3, 4}, slack = 1.05;
    if (size <= m_sharpness * slack || m_sharpness == steps[5]) return m_pieces;
    m_sharpness = *std::find_if(steps, steps + 5, [&](double step) { return size <= step * slack; });
    for (Piece& piece : m_pieces) {
        if (piece.part.empty()) continue;
        double most = 2048 / std::max(piece.area.width, piece.area.height);
        piece.picture = partPicture(str(m_folder, "/parts/", piece.part, ".svg"), m_palette, std::min(most, m_sharpness * piece.slot->sharpness));
    }
    return m_pieces;
}

void purgeParts() {
    std::erase_if(partPictures(), [](auto& entry) { return !entry.second || entry.second->holders() == 1; });
}

}  // namespace kx
