#include "platform/draw/pictures.h"

#include "platform/csv.h"
#include "platform/draw/workers.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <SDL_image.h>

#include <charconv>
#include <unordered_map>

namespace kx {
namespace {

std::function<Ref<Texture>(std::string_view)> source;

std::unordered_map<std::string, Ref<Texture>>& cache() {
    static auto* pictures = new std::unordered_map<std::string, Ref<Texture>>;
    return *pictures;
}

// Takes the surface over.
Image imageOf(SDL_Surface* surface) {
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* converted = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(surface);
        surface = converted;
    }
    if (!surface) return {};
    Image image{surface->w, surface->h, {}};
    image.pixels.reserve(static_cast<std::size_t>(surface->w * surface->h));
    for (int y = 0; y < surface->h; ++y) {
        auto* row = reinterpret_cast<const Color*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
        image.pixels.insert(image.pixels.end(), row, row + surface->w);
    }
    SDL_FreeSurface(surface);
    return image;
}

SDL_RWops* reader(const std::string& content) {
    return SDL_RWFromConstMem(content.data(), static_cast<int>(content.size()));
}

std::string_view attribute(std::string_view tag, std::string_view name) {
    std::size_t at = tag.find(str(' ', name, "=\""));
    if (at == tag.npos) return {};
    at += name.size() + 3;
    return tag.substr(at, tag.find('"', at) - at);
}

}  // namespace

// An SVG whose first tag is written anew for each number of pixels, so that every size is drawn from the
// lines themselves; large ones in bands, by several threads.
Ref<Texture> drawing(std::string content) {
    std::size_t start = content.find("<svg"), end = content.find('>', start);
    if (end == content.npos) return nullptr;
    std::string_view tag(&content[start], end - start);
    auto number = [](std::string_view text) { return std::atof(std::string(text).c_str()); };
    Size size(number(attribute(tag, "width")), number(attribute(tag, "height")));
    if (size.width <= 0 || size.height <= 0) return nullptr;
    Rect view(0, 0, size.width, size.height);
    if (std::string box(attribute(tag, "viewBox")); !box.empty())
        std::sscanf(box.c_str(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &view.x, &view.y, &view.width, &view.height);

    return make<Texture>(size, [body = content.substr(end), view](int width, int height) {
        auto rows = [&](int from, int count) {
            double unit = view.height / height;
            std::string sized =
                str("<svg width=\"", width, "\" height=\"", count, "\" viewBox=\"", view.x, ' ', view.y + from * unit,
                    ' ', view.width, ' ', count * unit, "\" preserveAspectRatio=\"none\"", body);
            SDL_RWops* data = reader(sized);
            Image image = imageOf(IMG_LoadSVG_RW(data));
            SDL_RWclose(data);
            return image;
        };
        if (width * height < 512 * 512) return rows(0, height);
        // Each band reads the drawing anew, so long ones have few.
        int band = std::max({64, height / 16, static_cast<int>(body.size()) * 4 / width});
        Image whole{width, height, std::vector<Color>(static_cast<std::size_t>(width * height))};
        inParallel(static_cast<std::size_t>((height + band - 1) / band), [&](std::size_t i) {
            int from = static_cast<int>(i) * band;
            Image part = rows(from, std::min(band, height - from));
            std::copy(part.pixels.begin(), part.pixels.end(), whole.pixels.begin() + from * width);
        });
        return whole;
    });
}

namespace {

Ref<Texture> bitmap(const std::string& content) {
    Image image = imageOf(IMG_Load_RW(reader(content), 1));
    if (image.pixels.empty()) return nullptr;
    Size size(image.width, image.height);
    return make<Texture>(std::move(image), size);
}

std::string normalised(std::string_view path) {
    if (path.starts_with("ui/")) path.remove_prefix(3);
    return std::string(path);
}

// Texts name bitmaps; a drawing of the same name stands in for them.
std::string findFile(const std::string& path) {
    std::string bare = path.substr(0, path.size() - (path.ends_with(".png") || path.ends_with(".jpg") ? 4 : 0));
    for (const char* folder : {"image/", ""})
        for (const std::string& name : {path, bare + ".svg", bare + ".png"})
            if (std::string file = folder + name; fileExists(file)) return file;
    return {};
}

// A folder of stretchable pictures lists their margins in a table: file,left,top,right,bottom.
Margins marginsOf(std::string_view file) {
    static std::unordered_map<std::string, std::unordered_map<std::string, Margins>> folders;
    std::size_t slash = file.rfind('/') + 1;
    auto [folder, fresh] = folders.try_emplace(std::string(file.substr(0, slash)));
    std::string table = folder->first + "slices.csv";
    if (fresh && fileExists(table)) {
        Csv rows(*readFile(table));
        for (std::size_t i = 0; i < rows.rows(); ++i) {
            auto number = [cells = rows.row(i)](int column) {
                return static_cast<float>(std::atof(std::string(cells[column]).c_str()));
            };
            folder->second[std::string(rows.row(i)[0])] = {number(1), number(2), number(3), number(4)};
        }
    }
    auto found = folder->second.find(std::string(file.substr(slash, file.rfind('.') - slash)));
    return found == folder->second.end() ? Margins{} : found->second;
}

}  // namespace

void setPictureSource(std::function<Ref<Texture>(std::string_view)> ask) { source = std::move(ask); }

Ref<Texture> picture(std::string_view path) {
    std::string key = normalised(path);
    if (auto found = cache().find(key); found != cache().end()) return found->second;
    Ref<Texture> texture;
    if (std::string file = findFile(key); !file.empty()) {
        texture = loadDrawing(file);
        if (texture) texture->setMargins(marginsOf(file));
    } else if (source) {
        texture = source(key);
    }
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

void recolour(std::string& svg, const std::function<Color(Color)>& change) {
    for (std::size_t at = 0; (at = svg.find('#', at)) != svg.npos; ++at) {
        std::uint32_t value = 0;
        const char* digits = svg.data() + at + 1;
        if (std::from_chars(digits, std::min<const char*>(digits + 6, svg.data() + svg.size()), value, 16).ptr !=
            digits + 6)
            continue;
        Color to = change(Color::hex(value));
        for (int channel : {to.r, to.g, to.b}) {
            svg[++at] = "0123456789abcdef"[channel >> 4];
            svg[++at] = "0123456789abcdef"[channel & 15];
        }
    }
}

Ref<Texture> loadDrawing(std::string_view file, std::span<const Recolour> colours) {
    std::optional<std::string> content = readFile(file);
    if (!content) {
        echoWarning("no drawing at ", file);
        return nullptr;
    }
    if (!colours.empty()) {
        recolour(*content, [&](Color colour) {
            auto found =
                std::find_if(colours.begin(), colours.end(), [&](const Recolour& one) { return one.from == colour; });
            return found == colours.end() ? colour : found->to;
        });
    }
    Ref<Texture> texture = file.ends_with(".svg") ? drawing(std::move(*content)) : bitmap(*content);
    if (!texture) echoWarning("no picture in ", file);
    return texture;
}

}  // namespace kx
