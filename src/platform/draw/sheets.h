#pragma once
#include "platform/draw/print_job.h"
#include "platform/draw/sheet.h"
#include "platform/draw_list.h"

#include <list>

namespace kx {

// Triangles of one sheet and clip: one call to the graphics driver.
struct DrawCall {
    int sheet;
    Rect clip;
    int firstIndex, indexCount;
};

// Caches the prints of all pictures on sheets. A print is a picture rasterised at one size; worker threads make them.
// A picture that stands still gets a print of its exact size, and one that grows or shrinks is drawn from a print of
// about the right size. When the sheets exceed their budget, those that were not used for longest are dropped.
class Sheets {
public:
    Sheets();

    // Orders the prints that are missing, waits for them, and points the list's corners at their places on the sheets.
    std::span<const DrawCall> settle(DrawList&);
    // The same for a frame of the running game, which waits only briefly, for small prints. Until its print is made, a
    // picture is drawn from a print of another size, or not at all.
    std::span<const DrawCall> settleInTime(DrawList&);
    // Orders the prints that the list would need, to be made when the workers have nothing else to do. It does nothing
    // in a program that shows no running frames, such as a test.
    void printAhead(DrawList&);

    bool isPrinting() const;                              // the workers have not finished all orders
    double missingArea() const { return m_missingArea; }  // of the pictures that the last frame left out, in pixels
    long pixelCount() const;                              // of all sheets

    int count() const { return static_cast<int>(m_slots.size()); }
    Sheet& sheet(int index) { return slot(index).sheet; }
    void drop(int index);  // its prints are made again when they are needed

private:
    struct Slot {
        Sheet sheet;
        unsigned age = 0;  // counts the sheets that were dropped here
        unsigned lastFrame = 0;
        unsigned number = 0;  // of a shared sheet, in the order of making
    };
    struct Choice {  // a print, by its index among those of its texture
        const Texture* texture;
        std::size_t index;
        Texture::Print& print() const { return texture->m_prints[index]; }
        friend auto operator<=>(const Choice&, const Choice&) = default;
    };
    struct Order {
        Choice choice;
        PrintJob job;
        bool needed = false;  // by the present frame
    };

    Slot& slot(int index) { return m_slots[static_cast<std::size_t>(index)]; }
    bool isOnSheet(const Texture::Print& print) { return print.sheet >= 0 && slot(print.sheet).age == print.age; }
    bool isDropped(const Texture::Print& print) { return print.sheet >= 0 && !isOnSheet(print); }

    void beginFrame(DrawList&);
    void chooseAll(DrawList&);
    std::size_t choose(const DrawList::Run&, std::span<const Vertex> corners, bool exact);
    Choice addPrint(const Texture&, float width, float height);
    bool standsStill(const Texture&, float width, float height);
    const Texture::Print* nearestPrint(const Choice&);
    std::span<const DrawCall> makeCalls(DrawList&);

    void order(const Choice&, Urgency);
    void orderPreviews();
    void orderNeeded();
    void collect();
    void put(Image, const Choice&);
    bool isAmongNewest(int index, unsigned sharedSheets);
    int addSheet(Sheet);
    int plainSheet();

    std::vector<Slot> m_slots;
    std::list<Order> m_orders;
    std::vector<Choice> m_chosen, m_new;  // of each run of the list; those that have no order yet
    std::vector<DrawCall> m_calls;
    int m_refined = 0;  // pixels that this frame has ordered only to be sharper
    double m_missingArea = 0;
    unsigned m_frame = 1, m_sharedCount = 0;
    bool m_running = false;  // settleInTime has been called
};

Sheets& sheets();

}  // namespace kx
