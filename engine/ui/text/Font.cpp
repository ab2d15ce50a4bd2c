/*
 * Loads fonts with FreeType and HarfBuzz and serves glyphs from an ordered list of them, measured
 * in ems to suit any text size. Typeface finds the first font that has a character and caches the
 * Glyph, which takes its advance at once but renders its distance field only on first use.
 * PrepareLetters makes such fields ahead in background tasks. The const lookups fill their caches
 * without a lock, so they belong on one thread.
 */
#include "engine/ui/text/Font.h"

#include <map>

#include <ft2build.h>
#include <hb-ft.h>
#include <hb.h>
#include FT_FREETYPE_H

#include "engine/core/Background.h"
#include "engine/core/Errors.h"

namespace engine {
namespace {

constexpr float AdvanceWithoutFont = 0.55f;

template <auto Destroy>
struct Destroyer {
    void operator()(auto* handle) const { Destroy(handle); }
};

template <class T, auto Destroy>
using Handle = std::unique_ptr<T, Destroyer<Destroy>>;

}  // namespace

struct Font::Handles {
    // A library for each font, as fonts may be decoded on several threads at once.
    Handle<FT_LibraryRec_, FT_Done_FreeType> Library;
    // Members are destroyed in reverse order: the shaper lets go of the face first, and the face
    // goes before its library.
    Handle<FT_FaceRec_, FT_Done_Face> Face;
    Handle<hb_font_t, hb_font_destroy> Shaper;

    float InEms(int fontUnits) const { return float(fontUnits) / Face->units_per_EM; }
};

Asset<Font> Font::Decode(const ContentFile& file) {
    return std::make_shared<Font>(file.Read());
}

Font::Font(std::string bytes) : _bytes(std::move(bytes)), _handles(std::make_unique<Handles>()) {
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library) != 0)
        throw std::runtime_error("FreeType does not start");
    _handles->Library.reset(library);

    FT_Face face = nullptr;
    // FreeType does not copy the bytes but reads them for as long as the face exists, so _bytes
    // must stay unchanged.
    FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(_bytes.data()), FT_Long(_bytes.size()), 0, &face);
    _handles->Face.reset(face);
    if (!face || !FT_IS_SCALABLE(face))
        throw ContentError("is no font with outlines");

    const Handle<hb_face_t, hb_face_destroy> tables(hb_ft_face_create_referenced(face));
    // A new HarfBuzz font is scaled to the face's units per em, which is why InEms can convert its
    // results.
    _handles->Shaper.reset(hb_font_create(tables.get()));
}

Font::~Font() = default;

unsigned Font::GlyphOf(char32_t character) const {
    return FT_Get_Char_Index(_handles->Face.get(), character);
}

float Font::Advance(unsigned glyph) const {
    return _handles->InEms(hb_font_get_glyph_h_advance(_handles->Shaper.get(), glyph));
}

float Font::Kerning(char32_t first, char32_t second) const {
    const Handle<hb_buffer_t, hb_buffer_destroy> buffer(hb_buffer_create());
    const hb_codepoint_t pair[] = {first, second};
    hb_buffer_add_codepoints(buffer.get(), pair, 2, 0, 2);
    hb_buffer_guess_segment_properties(buffer.get());
    // A ligature would merge the pair into one glyph and leave no gap to measure.
    const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(_handles->Shaper.get(), buffer.get(), &noLigatures, 1);

    unsigned count = 0;
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer.get(), &count);
    // Taking off the plain advance leaves the adjustment: at 1000 units per em, 560 in the pair
    // against 600 alone gives -0.04. If shaping does not yield two glyphs, there is none.
    return count == 2 ? _handles->InEms(places[0].x_advance + places[1].x_offset) - Advance(GlyphOf(first)) : 0;
}

float Font::Middle() const {
    // The descender is usually negative: 800 and -200 at 1000 units per em give 0.3 above the
    // baseline.
    return _handles->InEms(_handles->Face->ascender + _handles->Face->descender) / 2;
}

Coverage Font::Render(unsigned glyph, int pixelsPerEm) const {
    const FT_Face face = _handles->Face.get();
    // This changes the face's size and its glyph slot, so one Font must not render on two threads
    // at once.
    if (FT_Set_Pixel_Sizes(face, 0, pixelsPerEm) != 0 ||
        FT_Load_Glyph(face, glyph, FT_LOAD_RENDER | FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0)
        return {};

    const FT_Bitmap& bitmap = face->glyph->bitmap;
    Coverage coverage{int(bitmap.width), int(bitmap.rows), {face->glyph->bitmap_left, face->glyph->bitmap_top}};
    // Rows are copied singly because the bitmap's pitch can be larger than its width.
    for (int y = 0; y < coverage.Height; ++y)
        std::copy_n(bitmap.buffer + y * bitmap.pitch, bitmap.width, std::back_inserter(coverage.Values));
    return coverage;
}

Glyph::Glyph(const Font* font, unsigned index)
    : _font(font), _index(index), _advance(font ? font->Advance(index) : AdvanceWithoutFont) {}

const DistanceField& Glyph::FieldFrom(const Font* font) const {
    // Whoever asks first makes the field, and others wait for it. The font passed may be a copy
    // made from the same bytes.
    std::call_once(_isMade,
                   [&] { _field.emplace(font ? font->Render(_index, DistanceField::SourcePixelsPerEm) : Coverage()); });
    return *_field;
}

Typeface::Typeface(const std::vector<std::string>& paths) {
    for (const std::string& path : paths) {
        if (Asset<Font> font = Load<Font>(path))
            _fonts.push_back(std::move(font));
    }
    if (!_fonts.empty())
        _middle = _fonts.front()->Middle();
}

const Glyph& Typeface::GlyphOf(char32_t character) const {
    if (const auto known = _glyphs.find(character); known != _glyphs.end())
        return known->second;
    for (const Asset<Font>& font : _fonts) {
        // Index 0 means that the font lacks the character, so the next one is tried.
        if (const unsigned index = font->GlyphOf(character))
            return _glyphs.try_emplace(character, font.get(), index).first->second;
    }
    // The failure is cached too: glyph 0 of the first font, or a glyph without a font that has
    // only the default advance.
    return _glyphs.try_emplace(character, _fonts.empty() ? nullptr : _fonts.front().get(), 0).first->second;
}

void Typeface::PrepareLetters(const std::shared_ptr<const Typeface>& typeface) {
    std::map<const Font*, std::vector<const Glyph*>> glyphs;
    for (const auto& [first, last] : {std::pair(U'!', U'~'), std::pair(U'А', U'я')}) {
        for (char32_t letter = first; letter <= last; ++letter) {
            // These addresses are kept while GlyphOf adds more entries, so _glyphs must not move
            // its elements.
            if (const Glyph& glyph = typeface->GlyphOf(letter); glyph._font)
                glyphs[glyph._font].push_back(&glyph);
        }
    }
    for (const auto& [font, ofFont] : glyphs) {
        // The captured typeface keeps the glyphs alive until the task is done.
        const auto prepare = [typeface, font = font, ofFont = ofFont] {
            // Each task opens its own face, as the shared one may be in use on another thread.
            const Font own(font->_bytes);
            for (const Glyph* glyph : ofFont)
                glyph->FieldFrom(&own);
        };
        Background::Run(nullptr, prepare, {});
    }
}

float Typeface::Kerning(char32_t first, char32_t second) const {
    // The first character fills the upper half of the key, so AV and VA stay apart. The entry
    // starts at 0, which remains for pairs from different fonts.
    const auto [kerning, isNew] = _kernings.try_emplace(uint64_t(first) << 32 | second, 0.0f);
    if (isNew) {
        const Font* font = GlyphOf(first)._font;
        if (font && font == GlyphOf(second)._font)
            kerning->second = font->Kerning(first, second);
    }
    return kerning->second;
}

}  // namespace engine
