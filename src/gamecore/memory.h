#pragma once

namespace kx {

// Drops unused cached pictures and skeletons. A purge is requested here and runs at the end of the frame, never inside
// the requesting call.
class kxMemMgr {
public:
    void freeUnusedMem() { m_freeMem = true; }
    void testUnusedMem();  // a hint: every eleventh one requests a purge
    void update();

private:
    bool m_freeMem = false;
    int m_testCount = 0;
};
inline kxMemMgr g_MemMgr;

}  // namespace kx
