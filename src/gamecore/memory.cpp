/*
 * Collects purge requests in a flag, so several in one frame cost a single purge, and carries it
 * out in the part's own update, logging the heap use before and after.
 */
#include "gamecore/memory.h"

#include "gamecore/game_part.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/rig/skeletons.h"

#include <malloc.h>

namespace kx {

static const GamePart kMemMgr({.name = "g_MemMgr", .update = [](double) { g_MemMgr.update(); }});

static std::size_t kilobytesInUse() { return mallinfo2().uordblks / 1024; }

void kxMemMgr::testUnusedMem() {
    constexpr int kIgnoredHints = 10;
    // The purge resets the count, not this call, so further hints before it merely set the flag
    // again.
    if (++m_testCount > kIgnoredHints) freeUnusedMem();
}

void kxMemMgr::update() {
    if (!m_freeMem) return;
    m_freeMem = false;
    m_testCount = 0;
    echo("clear start ", kilobytesInUse());
    purgeSkeletons();
    purgePictures();
    echo("clear end ", kilobytesInUse());
}

}  // namespace kx
