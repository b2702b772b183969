/*
 * Keeps one entry per path, with its skeleton data and a pool of skeletons made from it. Callers
 * get the shared data, a new skeleton, or a pooled one that nobody else holds. Reference counts
 * decide both what is handed out again and what purgeSkeletons() drops, so no one has to give a
 * skeleton back.
 */
#include "platform/rig/skeletons.h"

#include <algorithm>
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
    if (path.starts_with("ui/")) path.remove_prefix(3);
    if (path.ends_with(".json")) path.remove_suffix(5);
    auto [found, fresh] = entries().try_emplace(std::string(path));
    // The source is asked once per entry, and null is kept as an answer too. Set it before the
    // first request for a path, or that entry stays empty until the next purge.
    if (fresh && source) found->second.data = source(path);
    return found->second;
}

void renew(Skeleton& skeleton) {
    // Comes before the resets, so that they overwrite what the ending steps leave behind.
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

void purgeSkeletons() {
    for (auto known = entries().begin(); known != entries().end();) {
        auto& [data, pool] = known->second;
        auto idle = std::ranges::count_if(pool, [](auto& skeleton) { return skeleton->holders() == 1; });
        pool.clear();
        // The cache holds the data once and each pooled skeleton once more. With three pooled and
        // one of them in use, 4 holders against 1 + 2 keep the entry.
        bool used = data && data->holders() > 1 + idle;  // the idle ones are destroyed when the frame ends
        known = used ? std::next(known) : entries().erase(known);
    }
    purgeParts();
}

}  // namespace kx
