/*
 * Makes one print of a texture in the background. The constructor queues the work at once, and
 * hurrying it queues the same work again at a more urgent level. A flag lets whoever comes first
 * run it, be it a worker or the caller of `runHere`. The pixels come back through a future, which
 * yields them once, so `take` must be called only once.
 */
#include "platform/draw/print_job.h"

#include <atomic>
#include <future>

namespace kx {
namespace {

Color premultiplied(Color c) {
    // Adding 127 rounds to the nearest value: 200 at alpha 128 gives 25727 / 255 = 100.
    auto times = [&](std::uint8_t channel) { return static_cast<std::uint8_t>((channel * c.a + 127) / 255); };
    return c.a == 255 ? c : Color{times(c.r), times(c.g), times(c.b), c.a};
}

Image readyForSheet(const Image& image) {
    if (image.pixels.empty()) return {};
    Image framed{image.width + 2, image.height + 2, {}};
    framed.pixels.resize(static_cast<std::size_t>(framed.width * framed.height));
    Color* to = framed.pixels.data();
    // Rows -1 and `height` are clamped to the first and last, so 3 by 2 pixels become 5 by 4,
    // corners included.
    for (int row = -1; row <= image.height; ++row) {
        const Color* from = &image.pixels[static_cast<std::size_t>(std::clamp(row, 0, image.height - 1) * image.width)];
        *to++ = premultiplied(from[0]);
        to = std::transform(from, from + image.width, to, premultiplied);
        *to++ = premultiplied(from[image.width - 1]);
    }
    return framed;
}

}  // namespace

// A job that was hurried stands in two queues; the thread that reaches it first does the work.
struct PrintJob::Work {
    std::packaged_task<Image()> task;
    // Must be declared after `task`, from which it is initialised.
    std::future<Image> result = task.get_future();
    std::atomic_flag begun = {};

    void run() {
        if (!begun.test_and_set()) task();
    }
};

PrintJob::PrintJob(const Texture& texture, int width, int height, Urgency urgency)
    : m_texture(const_cast<Texture*>(&texture)), m_area(width * height), m_urgency(urgency),
      m_work(new Work{std::packaged_task<Image()>(
          [&texture, width, height] { return readyForSheet(texture.image(width, height)); })}) {
    inBackground(urgency, [work = m_work] { work->run(); });
}

void PrintJob::hurry(Urgency urgency) {
    // A smaller value is more urgent.
    if (urgency >= m_urgency) return;
    m_urgency = urgency;
    inBackground(urgency, [work = m_work] { work->run(); });
}

// Returns at once if a worker has begun; `take` does the waiting.
void PrintJob::runHere() { m_work->run(); }

bool PrintJob::isDone() const { return m_work->result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

void PrintJob::waitUntil(std::chrono::steady_clock::time_point deadline) const { m_work->result.wait_until(deadline); }

Image PrintJob::take() { return m_work->result.get(); }

}  // namespace kx
