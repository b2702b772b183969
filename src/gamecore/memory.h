#pragma once

namespace kx {

// Drops cached pictures and skeletons that nobody uses, at quiet moments: a purge is wished for here and
// carried out at the end of the frame hook, never inside the call that wishes it.
class kxMemMgr {
public:
    void freeUnusedMem() { m_freeMem = true; }
    void testUnusedMem();  // a light hint: the eleventh one counts as a wish
    void update();

private:
    bool m_freeMem = false;
    int m_testCount = 0;
};
inline kxMemMgr g_MemMgr;

}  // namespace kx
