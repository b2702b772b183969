#include "platform/draw/pictures.h"

#include "platform/log.h"
#include "platform/sys/files.h"

#include <SDL_image.h>

#include <cmath>
#include <cstring>
#include <unordered_map>

namespace kx {
namespace {

std::function<Ref<Texture>(std::string_view)> source;

std::unordered_map<std::string, Ref<Texture>>& cache() {
    static auto* pictures = new std::unordered_map<std::string, Ref<Texture>>;
    return *pictures;
}

Image toImage(SDL_Surface* loaded) {
    SDL_Surface* surface = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(loaded);
    Image image{surface->w, surface->h, {}};
    image.pixels.resize(static_cast<std::size_t>(surface->w * surface->h));
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(&image.pixels[static_cast<std::size_t>(y * surface->w)], static_cast<char*>(surface->pixels) + y * surface->pitch,
                    static_cast<std::size_t>(surface->w) * 4);
    SDL_FreeSurface(surface);
    return image;
}

Ref<Texture> decode(const std::string& file, double scale) {
    auto open = [&] { return SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())); };
    SDL_Surface* surface = IMG_Load_RW(open(), 1);
    if (!surface) return nullptr;
    Size size(surface->w, surface->h);
    if (scale != 1 && file.find("<svg") != file.npos) {
        SDL_FreeSurface(surface);
        SDL_RWops* data = open();
        surface = IMG_LoadSizedSVG_RW(data, static_cast<int>(std::lround(size.width * scale)), static_cast<int>(std::lround(size.height * scale)));
        SDL_RWclose(data);
        if (!surface) return nullptr;
    }
    return make<Texture>(toImage(surface), size);
}

std::string normalised(std::string_view path) {
    if (path.starts_with("ui/")) path.remove_prefix(3);
    return std::string(path);
}

std::string findFile(const std::string& path) {
    for (const char* folder : {"image/", ""})
        for (const char* ending : {"", ".svg", ".png"})
            if (std::string file = str(folder, path, ending); fileExists(file)) return file;
    return {};
}

}  // namespace

void setPictureSource(std::function<Ref<Texture>(std::string_view)> ask) { source = std::move(ask); }

Ref<Texture> picture(std::string_view path) {
    std::string key = normalised(path);
    if (auto found = cache().find(key); found != cache().end()) return found->second;
    Ref<Texture> texture;
    if (std::string file = findFile(key); !file.empty()) texture = loadDrawing(file);
    else if (source) texture = source(key);
    if (!texture) {
        echoWarning("no picture at ", path);
        return nullptr;
    }
    return cache()[key] = texture;
}

bool unusedPicture(std::string_view path) {
    auto found = cache().find(normalised(path));
    return found != cache().end() && found->second->holders() == 1;
}

void purgePictures() {
    std::erase_if(cache(), [](auto& entry) { return entry.second->holders() == 1; });
}

Ref<Texture> loadDrawing(std::string_view file, std::span<const Recolour> colours, double scale) {
    std::optional<std::string> text = readFile(file);
    if (!text) {
        echoWarning("no drawing at ", file);
        return nullptr;
    }
    auto digit = [](char c) { return c <= '9' ? c - '0' : (c | 32) - 'a' + 10; };
    for (std::size_t at = 0; !colours.empty() && (at = text->find('#', at)) != text->npos; ++at) {
        std::uint32_t value = 0;
        std::size_t end = at + 1;
        for (; end < text->size() && std::isxdigit(static_cast<unsigned char>((*text)[end])); ++end) value = value * 16 + static_cast<std::uint32_t>(digit((*text)[end]));
        if (end != at + 7) continue;
        for (const Recolour& one : colours) {
            if (one.from != Color::hex(value)) continue;
            char text6[7];
            std::snprintf(text6, sizeof text6, "%02x%02x%02x", one.to.r, one.to.g, one.to.b);
            text->replace(at + 1, 6, text6);
            break;
        }
    }
    Ref<Texture> texture = decode(*text, scale);
    if (!texture) echoWarning("no picture in ", file, ": ", IMG_GetError());
    return texture;
}

}  // namespace kx
