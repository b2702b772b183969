#include "platform/rig/skeletons.h"

#include "platform/log.h"

#include <unordered_map>

namespace kx {
namespace {

std::function<Ref<SkeletonData>(std::string_view)> source;

struct Entry {
    Ref<SkeletonData> data;
    std::vector<Ref<Skeleton>> pool;
};
// By the path asked for: many paths share a file.
std::unordered_map<std::string, Entry>& entries() {
    static auto* all = new std::unordered_map<std::string, Entry>;
    return *all;
}

Entry& entry(std::string_view path) {
    if (path.ends_with(".json")) path.remove_suffix(5);
    auto [found, fresh] = entries().try_emplace(std::string(path));
    if (fresh && source) found->second.data = source(path);
    return found->second;
}

void renew(Skeleton& skeleton) {
    stopSteps(skeleton);
    skeleton.resume();
    skeleton.setPosition({});
    skeleton.setScale(1);
    skeleton.setRotation(0);
    skeleton.setMirrored(false);
    skeleton.setOpacity(255);
    skeleton.setVisible(true);
    skeleton.setTimeScale(1);
}

}  // namespace

void setSkeletonSource(std::function<Ref<SkeletonData>(std::string_view)> ask) { source = std::move(ask); }

Ref<SkeletonData> skeletonData(std::string_view path) { return entry(path).data; }

Ref<Skeleton> createSkeleton(std::string_view path) {
    auto data = skeletonData(path);
    return data ? make<Skeleton>(data) : nullptr;
}

Ref<Skeleton> pooledSkeleton(std::string_view path) {
    Entry& known = entry(path);
    for (auto& skeleton : known.pool) {
        if (skeleton->holders() > 1) continue;
        renew(*skeleton);
        return skeleton;
    }
    if (!known.data) return nullptr;
    return known.pool.emplace_back(make<Skeleton>(known.data));
}

void purgeSkeletonPool() {
    for (auto& [path, known] : entries()) known.pool.clear();
}

void purgeSkeletonData() {
    std::erase_if(entries(), [](auto& known) { return known.second.pool.empty() && (!known.second.data || known.second.data->holders() == 1); });
    purgeParts();
}

}  // namespace kx
