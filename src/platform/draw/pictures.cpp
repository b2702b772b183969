/*
 * Finds the texture for a path and keeps it in one cache, keyed by the path without its leading
 * "ui/". A path that is not cached is looked up among the files and, if none is there, put to the
 * function given to `setPictureSource`. An SVG stays text, split into size, view and shapes, and
 * is drawn afresh for the size asked of its texture; a bitmap is decoded at once. Null results are
 * not cached, so a missing picture is searched for and logged again on the next call.
 */
#include "platform/draw/pictures.h"

#include "platform/csv.h"
#include "platform/draw/picture_name.h"
#include "platform/draw/rasterise.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <charconv>
#include <memory>
#include <unordered_map>

namespace kx {
namespace {

std::function<Ref<Texture>(std::string_view)> source;

std::unordered_map<std::string, Ref<Texture>>& cache() {
    // Allocated and not freed, so that the textures are not destroyed among the other statics when
    // the program exits.
    static auto* pictures = new std::unordered_map<std::string, Ref<Texture>>;
    return *pictures;
}

// The space before the name keeps "width" from matching inside "stroke-width". In <svg width="40">
// the match is at 4, and the value starts at 4 + 5 + 3 = 12. An absent attribute gives an empty
// view, which reads as the number 0.
std::string_view attribute(std::string_view tag, std::string_view name) {
    std::size_t at = tag.find(str(' ', name, "=\""));
    if (at == tag.npos) return {};
    at += name.size() + 3;
    return tag.substr(at, tag.find('"', at) - at);
}

// An SVG file, taken apart for `rasterise`.
struct Drawing {
    Size size;
    Rect view;
    std::string shapes;
};

std::shared_ptr<const Drawing> parseDrawing(const std::string& content) {
    // Without "<svg" the start is npos and the second search fails too, so one check covers both.
    std::size_t start = content.find("<svg"), end = content.find('>', start);
    if (end == content.npos) return nullptr;
    std::string_view tag(&content[start], end - start);
    auto number = [](std::string_view text) { return std::atof(std::string(text).c_str()); };
    Size size(number(attribute(tag, "width")), number(attribute(tag, "height")));
    if (size.width <= 0 || size.height <= 0) return nullptr;
    Rect view(0, 0, size.width, size.height);
    if (std::string box(attribute(tag, "viewBox")); !box.empty())
        std::sscanf(box.c_str(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &view.x, &view.y, &view.width, &view.height);
    // The last closing tag ends the shapes, so nested ones stay inside. If there is none, the
    // length comes out huge and `substr` takes all that remains.
    return std::make_shared<const Drawing>(
        Drawing{size, view, content.substr(end + 1, content.rfind("</svg>") - end - 1)});
}

// Figures wear the same parts in different colours. Their textures share one copy of the file, and recolour it when
// they are printed.
Ref<Texture> svgTexture(std::string_view file, std::span<const Recolour> colours) {
    static std::unordered_map<std::string, std::weak_ptr<const Drawing>> inUse;
    // A weak entry lets the text go with the last texture that uses it; the next request then
    // reads the file again.
    std::weak_ptr<const Drawing>& known = inUse[filePath(file)];
    std::shared_ptr<const Drawing> drawing = known.lock();
    if (!drawing) known = drawing = parseDrawing(readFile(file).value_or(""));
    if (!drawing) return nullptr;
    return make<Texture>(drawing->size,
                         [drawing, palette = std::vector(colours.begin(), colours.end())](int width, int height) {
                             // Recoloured in a copy, because textures in other colours share the
                             // original.
                             std::string shapes = drawing->shapes;
                             recolour(shapes, [&](Color colour) {
                                 auto found = std::ranges::find(palette, colour, &Recolour::from);
                                 return found == palette.end() ? colour : found->to;
                             });
                             return rasterise(shapes, drawing->view, width, height);
                         });
}

Ref<Texture> bitmapTexture(std::string_view file) {
    Image image = decodeBitmap(readFile(file).value_or(""));
    if (image.pixels.empty()) return nullptr;
    // Read before the image is moved away.
    Size size(image.width, image.height);
    return make<Texture>(std::move(image), size);
}

std::string normalised(std::string_view path) {
    if (path.starts_with("ui/")) path.remove_prefix(3);
    return std::string(path);
}

// Tables and code name bitmaps; an SVG of the same name is used in their place.
std::string findFile(const std::string& path) {
    std::string bare = path.substr(0, path.size() - (path.ends_with(".png") || path.ends_with(".jpg") ? 4 : 0));
    // The path as given comes first. For "a.jpg" the order is image/a.jpg, image/a.svg,
    // image/a.png, then the same three without the folder.
    for (const char* folder : {"image/", ""})
        for (const std::string& name : {path, bare + ".svg", bare + ".png"})
            if (std::string file = folder + name; fileExists(file)) return file;
    return {};
}

// A folder of stretchable pictures lists their margins in a table: file,left,top,right,bottom.
Margins marginsOf(std::string_view file) {
    static std::unordered_map<std::string, std::unordered_map<std::string, Margins>> folders;
    std::size_t slash = file.rfind('/') + 1;
    // The entry is made even if the folder has no table, so the disk is asked only once per
    // folder.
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
    // Rows are keyed by the name without folder and ending: "image/box/frame.svg" is looked up as
    // "frame" in image/box/slices.csv. A file without a row gets default margins.
    auto found = folder->second.find(std::string(file.substr(slash, file.rfind('.') - slash)));
    return found == folder->second.end() ? Margins{} : found->second;
}

}  // namespace

void setPictureSource(std::function<Ref<Texture>(std::string_view)> ask) { source = std::move(ask); }

Ref<Texture> picture(std::string_view path) {
    std::string key = normalised(path);
    if (auto found = cache().find(key); found != cache().end()) return found->second;
    Ref<Texture> texture;
    // The source is asked only if no file exists, not if the file fails to load.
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

std::string_view nameOf(const Texture* texture) {
    // Length first, then the alphabet, so that the answer does not depend on the order of the hash
    // table. The name returned points into the cache's key and lasts until that entry is purged.
    auto order = [](std::string_view path) { return std::pair(path.size(), path); };
    std::string_view name;
    for (auto& [path, loaded] : cache())
        if (loaded.get() == texture && (name.empty() || order(path) < order(name))) name = path;
    return name;
}

bool unusedPicture(std::string_view path) {
    auto found = cache().find(normalised(path));
    // The one holder is the cache's own reference. A path that was not loaded gives false, and is
    // not loaded here.
    return found != cache().end() && found->second->holders() == 1;
}

void purgePictures() {
    std::erase_if(cache(), [](auto& entry) { return entry.second->holders() == 1; });
}

void recolour(std::string& svg, const std::function<Color(Color)>& change) {
    // After a change `at` stands on the last new digit, so the search goes on behind it and a new
    // colour is not replaced again.
    for (std::size_t at = 0; (at = svg.find('#', at)) != svg.npos; ++at) {
        std::uint32_t value = 0;
        const char* digits = svg.data() + at + 1;
        // Only six hexadecimal digits count as a colour; "#fff" stops early and is left alone.
        if (std::from_chars(digits, std::min<const char*>(digits + 6, svg.data() + svg.size()), value, 16).ptr !=
            digits + 6)
            continue;
        Color to = change(Color::hex(value));
        for (int channel : {to.r, to.g, to.b}) {
            // Two digits per channel keep the text's length: 200 becomes "c8". The new colour's
            // alpha is not written.
            svg[++at] = "0123456789abcdef"[channel >> 4];
            svg[++at] = "0123456789abcdef"[channel & 15];
        }
    }
}

Ref<Texture> loadDrawing(std::string_view file, std::span<const Recolour> colours) {
    Ref<Texture> texture = file.ends_with(".svg") ? svgTexture(file, colours) : bitmapTexture(file);
    if (!texture) echoWarning(fileExists(file) ? "no picture in " : "no drawing at ", file);
    return texture;
}

}  // namespace kx
