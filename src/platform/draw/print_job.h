#pragma once
#include "platform/draw/workers.h"
#include "platform/texture.h"

#include <chrono>
#include <memory>

namespace kx {

// Rasterises one texture at one size on a worker thread. The job itself belongs to the main thread, and keeps the
// texture alive for the worker.
class PrintJob {
public:
    PrintJob(const Texture&, int width, int height, Urgency);
    PrintJob(PrintJob&&) = default;

    int area() const { return m_area; }
    Urgency urgency() const { return m_urgency; }
    void hurry(Urgency);  // does nothing if the job is as urgent already
    void runHere();       // unless a worker has begun it
    bool isDone() const;
    void waitUntil(std::chrono::steady_clock::time_point) const;
    // Waits for the pixels. Their alpha is multiplied in, and their edge is repeated once around them, because
    // filtering reads half a pixel outside.
    Image take();

private:
    struct Work;
    Ref<Texture> m_texture;
    int m_area;
    Urgency m_urgency;
    std::shared_ptr<Work> m_work;
};

}  // namespace kx
