/*
 * Breaks a text into lines and places its letters in one pass. Each letter is measured and set at
 * `_right`; when it would cross the wrapping width, the line ends after the last whole word, and
 * the letters set since then move to the next line. A letter's position counts from the start of
 * its line, while lines stack downwards from the height reached so far. A Typesetter serves for
 * one text, because Set() moves its result out.
 */
#include "engine/ui/text_layout.h"

#include <algorithm>

namespace qs {
namespace {

constexpr float kTolerance = 0.001f;  // for rounding errors: a text must fit its own measured width

bool IsSpace(char32_t letter) { return letter == ' ' || letter == '\t' || letter == '\n'; }

// Scripts without spaces may end their lines at any letter.
bool EndsWord(char32_t letter) { return IsSpace(letter) || letter == '-' || (letter > 0x2E7F && letter < 0xFE00); }

class Typesetter {
 public:
  Typesetter(const RichText& text, const TextFormat& format) : _text(text), _format(format) {}

  TextLayout Set() {
    const int count = static_cast<int>(_text.Letters.size());
    for (int i = 0; i < count; ++i) {
      const char32_t code = At(i).Code;
      _layout.Letters.push_back(Measure(At(i)));
      // A space never wraps, so spaces may hang over the edge. The check against `_first` leaves
      // at least one letter on each wrapped line, even when the width is smaller than that letter.
      if (!IsSpace(code) && _right + _layout.Letters.back().Width > _format.Width + kTolerance && i > _first) {
        Wrap(i);
      }
      TextLayout::Place& letter = _layout.Letters.back();
      letter.Left = _right;
      _right += letter.Width;
      if (EndsWord(code) && !StyleOf(At(i)).IsUnbroken) _afterWord = i + 1;
      if (code == '\n') EndLine(i + 1);
    }
    EndLine(count);
    return std::move(_layout);
  }

 private:
  const Letter& At(int index) const { return _text.Letters[static_cast<std::size_t>(index)]; }
  const LetterStyle& StyleOf(const Letter& letter) const {
    return _text.Styles[static_cast<std::size_t>(letter.Style)];
  }
  const IFontMetrics& MetricsOf(const Letter& letter) const {
    return *_format.Fonts[static_cast<std::size_t>(letter.Style)]->Metrics;
  }

  TextLayout::Place Measure(const Letter& letter) const {
    const LetterStyle& style = StyleOf(letter);
    const float size = std::max(0.0f, style.Size.At(_format.Size));
    if (letter.Code == '\n') return {0, 0, size};
    if (style.FixedAdvance) return {0, style.FixedAdvance->At(_format.Size), size};
    const float width = letter.Sprite >= 0 ? 1 : MetricsOf(letter).Advance(letter.Code, style.IsBold);
    return {0, width * size + style.ExtraSpace.At(_format.Size), size};
  }

  // Breaks the line when `letter` does not fit: after the last whole word, or else just before the letter.
  void Wrap(int letter) {
    // With room for six letters of width 1, "one two" overflows at its last letter, index 6.
    // `_afterWord` is 4, so the line ends after the space, and the loop below moves "tw" to the
    // start of the next line.
    const int next = _afterWord > _first ? _afterWord : letter;
    _layout.BreaksWords |= next != _afterWord;
    EndLine(next);
    for (int i = next; i < letter; ++i) {
      TextLayout::Place& moved = _layout.Letters[static_cast<std::size_t>(i)];
      moved.Left = _right;
      _right += moved.Width;
    }
  }

  void EndLine(int end) {
    TextLayout::Line line{_first, end - _first};
    line.Top = _layout.Lines.empty() ? 0 : _layout.Size.Y + _format.LineSpacing * _format.Size;
    float ascent = 0;
    for (int i = _first; i < end; ++i) {
      const TextLayout::Place& letter = _layout.Letters[static_cast<std::size_t>(i)];
      const IFontMetrics& metrics = MetricsOf(At(i));
      line.Height = std::max(line.Height, letter.Size * metrics.LineHeight());
      ascent = std::max(ascent, letter.Size * metrics.Ascent());
      // Spaces at the end do not widen the line, so they do not shift aligned text.
      if (!IsSpace(At(i).Code)) line.Width = letter.Left + letter.Width;
    }
    // An empty line, such as the one after a final line break, has no letter to measure and takes
    // its height from the first style's font.
    if (line.Count == 0) line.Height = _format.Size * _format.Fonts.front()->Metrics->LineHeight();
    line.Base = line.Top + ascent;
    _layout.Size = {std::max(_layout.Size.X, line.Width), line.Top + line.Height};
    _layout.Lines.push_back(line);
    _first = end;
    _right = 0;
  }

  const RichText& _text;
  const TextFormat& _format;
  TextLayout _layout;
  int _first = 0;      // the first letter of the current line
  int _afterWord = 0;  // where the line may end
  float _right = 0;
};

}  // namespace

TextLayout TextLayout::Of(const RichText& text, const TextFormat& format) {
  if (text.Letters.empty()) return {};
  return Typesetter(text, format).Set();
}

}  // namespace qs
