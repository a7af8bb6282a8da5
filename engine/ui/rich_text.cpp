/*
 * Turns tagged text into letters that refer to shared styles and sprites by index. Reader walks
 * the text: at a '<' it tries to parse and carry out a tag, and whatever is no valid tag becomes
 * letters. Tags that are still open form a list of style changes, and each time that list changes,
 * the current style is rebuilt from it and looked up in, or added to, the styles. A Reader serves
 * for one text, as Read moves the result out.
 */
#include "engine/ui/rich_text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <functional>
#include <utility>

#include "base/text.h"

namespace qs {
namespace {

struct Tag {
  std::string Name;
  std::string Value;  // of name=value
  std::string SpriteName;
  bool IsEnd = false;
};

using Change = std::function<void(LetterStyle&)>;

// Tags that have no effect here, but must be removed from the visible text.
constexpr std::string_view kSilent[] = {
    "align",  "allcaps", "gradient", "indent",    "line-height", "line-indent", "lowercase",
    "margin", "mark",    "page",     "pos",       "rotate",      "s",           "smallcaps",
    "space",  "sub",     "sup",      "uppercase", "voffset",     "width",       "strikethrough"};

constexpr Color kLinkColor{0.5f, 0.75f, 1};

// A lone quote is returned as it is, since the same character cannot be both the opening and the
// closing one.
std::string_view Unquote(std::string_view text) {
  return text.size() > 1 && text.front() == '"' && text.back() == '"' ? text.substr(1, text.size() - 2) : text;
}

// Takes the value that the text begins with: up to the closing quote, or to the next space.
std::string TakeValue(std::string_view& text) {
  const bool isQuoted = text.starts_with('"');
  // Without a closing quote the value takes all the remaining text, and Unquote leaves its opening
  // quote in place.
  const std::size_t end = isQuoted ? text.find('"', 1) : text.find(' ');
  // Adding isQuoted includes the closing quote: in "Set" name="coin" it stands at index 4, so 5
  // characters are taken.
  const std::size_t size = end == std::string_view::npos ? text.size() : end + isQuoted;
  const std::string value(Unquote(text.substr(0, size)));
  text.remove_prefix(size);
  return value;
}

std::optional<Tag> ReadTag(std::string_view inside) {
  Tag tag;
  if (inside.starts_with('/')) {
    tag.IsEnd = true;
    inside.remove_prefix(1);
  }
  // The short form #FF8000 reads as color=#FF8000, with the hash kept because ReadColor looks for
  // it.
  if (inside.starts_with('#')) return Tag{"color", std::string(inside)};
  const std::size_t nameEnd = std::min(inside.find_first_of("= "), inside.size());
  // Lower case lets B and b match, both in the tag lists and when End compares an opening name
  // with a closing one.
  tag.Name = ToLower(inside.substr(0, nameEnd));
  inside.remove_prefix(nameEnd);
  if (inside.starts_with('=')) {
    inside.remove_prefix(1);
    tag.Value = TakeValue(inside);
  }
  // What follows must be pairs of name=value. A stray word makes the whole tag invalid, so that "a
  // < b > c" stays visible as text. Pairs other than name are read and dropped.
  for (inside = Trim(inside); !inside.empty(); inside = Trim(inside)) {
    const std::size_t equals = inside.find('=');
    if (equals == std::string_view::npos) return {};
    const std::string_view name = Trim(inside.substr(0, equals));
    inside.remove_prefix(equals + 1);
    const std::string value = TakeValue(inside);
    if (name == "name") tag.SpriteName = value;
  }
  return tag;
}

// "nan" and "inf" are no numbers here. Huge ones are clamped, so that an index fits an int and a layout stays finite.
std::optional<float> ReadNumber(std::string_view text, std::string_view& unit) {
  // std::from_chars accepts a minus sign but no plus sign.
  if (text.starts_with('+')) text.remove_prefix(1);
  float value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || !std::isfinite(value)) return {};
  unit = text.substr(static_cast<std::size_t>(end - text.data()));
  return std::clamp(value, -1e6f, 1e6f);
}

// The text 0.6em gives Shares 0.6, 50% gives Shares 0.5, and 24 or 24px gives Units 24. Any other
// unit is rejected.
std::optional<TextLength> ReadLength(std::string_view text) {
  std::string_view unit;
  const auto value = ReadNumber(text, unit);
  if (!value) return {};
  if (unit == "em") return TextLength{*value};
  if (unit == "%") return TextLength{*value / 100};
  if (unit.empty() || unit == "px") return TextLength{0, *value};
  return {};
}

std::optional<Color> ReadColor(std::string_view text) {
  constexpr std::pair<std::string_view, std::uint32_t> kNames[] = {
      {"black", 0x000000FF},  {"blue", 0x0000FFFF}, {"green", 0x00FF00FF}, {"orange", 0xFF8000FF},
      {"purple", 0xA020F0FF}, {"red", 0xFF0000FF},  {"white", 0xFFFFFFFF}, {"yellow", 0xFFEB04FF}};
  std::uint32_t bits = 0;
  if (text.starts_with('#')) {
    std::string digits(text.substr(1));
    // Short forms double each digit: #F80 becomes FF8800, and then FF8800FF because six digits
    // mean an opaque colour.
    if (digits.size() == 3 || digits.size() == 4) {
      std::string doubled;
      for (const char each : digits) doubled.append(2, each);
      digits = doubled;
    }
    if (digits.size() == 6) digits += "FF";
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), bits, 16);
    // The length check rejects odd digit counts, and comparing the end rejects text such as
    // 12345G, where the parser stops early without an error.
    if (digits.size() != 8 || error != std::errc() || end != digits.data() + digits.size()) return {};
  } else {
    const auto found = std::find_if(std::begin(kNames), std::end(kNames),
                                    [&](const auto& each) { return EqualsIgnoreCase(each.first, text); });
    if (found == std::end(kNames)) return {};
    bits = found->second;
  }
  const auto channel = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255; };
  return Color{channel(24), channel(16), channel(8), channel(0)};
}

std::optional<Change> ReadLengthChange(const Tag& tag) {
  const auto length = ReadLength(tag.Value);
  if (!length) return {};
  if (tag.Name == "mspace") return [=](LetterStyle& style) { style.FixedAdvance = length; };
  if (tag.Name == "cspace") return [=](LetterStyle& style) { style.ExtraSpace = *length; };
  // A sign makes a size relative to the enclosing one. Inside the default size of 1 share, +10
  // gives 1 share and 10 units, which is 34 at a font size of 24. An unsigned size starts from
  // zero and so replaces the outer one.
  const bool isRelative = tag.Value.starts_with('+') || tag.Value.starts_with('-');
  return [=](LetterStyle& style) {
    const TextLength before = isRelative ? style.Size : TextLength();
    style.Size = {before.Shares + length->Shares, before.Units + length->Units};
  };
}

// Returns the style change that a tag causes, or nullopt if it is not a style tag.
std::optional<Change> ReadChange(const Tag& tag) {
  if (tag.Name == "b") return [](LetterStyle& style) { style.IsBold = true; };
  if (tag.Name == "i") return [](LetterStyle& style) { style.IsItalic = true; };
  if (tag.Name == "u") return [](LetterStyle& style) { style.IsUnderlined = true; };
  if (tag.Name == "style") {  // no other one is in use
    return [isLink = tag.Value == "url"](LetterStyle& style) {
      // Other values change nothing, but the tag is still valid and thus removed from the text.
      if (isLink) style.Tint = kLinkColor;
    };
  }
  if (tag.Name == "nobr") return [](LetterStyle& style) { style.IsUnbroken = true; };
  if (tag.Name == "font") return [font = tag.Value](LetterStyle& style) { style.Font = font; };
  if (tag.Name == "size" || tag.Name == "mspace" || tag.Name == "cspace") return ReadLengthChange(tag);
  if (tag.Name == "alpha") {
    // The two digits become the last channel of a black colour: #80 turns into #00000080, whose A
    // is 128 / 255.
    const auto color = tag.Value.size() == 3 ? ReadColor("#000000" + tag.Value.substr(1)) : std::nullopt;
    if (color) return [opacity = color->A](LetterStyle& style) { style.Opacity = opacity; };
  }
  if (tag.Name == "color") {
    if (const auto color = ReadColor(tag.Value)) return [=](LetterStyle& style) { style.Tint = color; };
  }
  // An unreadable colour or opacity also ends here, so its tag stays visible as text.
  return {};
}

class Reader {
 public:
  RichText Read(std::string_view text) {
    while (!text.empty()) {
      const std::size_t size = text.front() == '<' ? TakeTag(text) : 0;
      // The search starts at 1 so that a '<' that begins no tag is taken as a letter. This way
      // each pass consumes at least one character and the loop ends.
      const std::size_t plain = size > 0 ? 0 : std::min(text.find('<', 1), text.size());
      for (const char32_t each : ToCodePoints(text.substr(0, plain))) {
        if (each != '\r') AddLetter(each);
      }
      text.remove_prefix(size + plain);
    }
    while (!_open.empty()) End(_open.back().Name);
    // Closing the leftover tags first gives an unclosed link its Count and Text.
    return std::move(_text);
  }

 private:
  // A tag that is still in force. Link is an index into the text's links, or -1 for other tags.
  struct Open {
    std::string Name;
    Change Apply;
    int Link = -1;
  };

  void AddLetter(char32_t code, int sprite = -1) { _text.Letters.push_back({code, _style, sprite}); }

  // Returns the length of the tag at the start of the text, or 0 if there is no valid tag.
  std::size_t TakeTag(std::string_view text) {
    const std::size_t end = text.find('>');
    if (end == std::string_view::npos) return 0;
    const auto tag = ReadTag(text.substr(1, end - 1));
    return tag && Take(*tag) ? end + 1 : 0;
  }

  bool Take(const Tag& tag) {
    // This comes before the check for closing tags, so both the opening and the closing form
    // vanish.
    if (std::find(std::begin(kSilent), std::end(kSilent), tag.Name) != std::end(kSilent)) return true;
    if (tag.IsEnd) return End(tag.Name);
    if (tag.Name == "br") {
      AddLetter('\n');
    } else if (tag.Name == "sprite") {
      AddSprite(tag);
    } else if (tag.Name == "link") {
      const int link = static_cast<int>(_text.Links.size());
      _text.Links.push_back({tag.Value, static_cast<int>(_text.Letters.size())});
      // Must happen before Begin, whose Restyle already reads this entry for the new link. The
      // vector runs parallel to Links.
      _firstStyleOfLink.push_back(static_cast<std::ptrdiff_t>(_text.Styles.size()));
      Begin({tag.Name, [link](LetterStyle& style) { style.Link = link; }, link});
    } else if (const auto change = ReadChange(tag)) {
      Begin({tag.Name, *change});
    } else {
      return false;
    }
    return true;
  }

  // <sprite=0>, <sprite="Set">, <sprite name="coin"> and <sprite="Set" name="coin">.
  void AddSprite(const Tag& tag) {
    SpriteTag sprite{tag.Value, tag.SpriteName};
    std::string_view rest;
    const auto index = ReadNumber(tag.Value, rest);
    // A value that is a number throughout is an index into the default set. With anything after
    // the number, as in 12a, it stays the name of a set.
    if (index && rest.empty()) {
      sprite.Set.clear();
      sprite.Index = static_cast<int>(std::max(*index, -1.0f));
    }
    // The index is the size before the push below, so it points at the sprite about to be added.
    AddLetter(Letter::kSprite, static_cast<int>(_text.Sprites.size()));
    _text.Sprites.push_back(std::move(sprite));
  }

  void Begin(Open open) {
    _open.push_back(std::move(open));
    Restyle();
  }

  // A known closing tag without an opening tag is dropped.
  bool End(const std::string& name) {
    constexpr std::string_view kNames[] = {"alpha", "b",      "color", "cspace", "font",  "i",
                                           "link",  "mspace", "nobr",  "size",   "style", "u"};
    // Searching from the back finds the innermost tag of that name. It need not be the last one
    // opened: closing b in b, i leaves i in force.
    const auto open = std::find_if(_open.rbegin(), _open.rend(), [&](const Open& each) { return each.Name == name; });
    if (open == _open.rend()) return std::find(std::begin(kNames), std::end(kNames), name) != std::end(kNames);
    if (open->Link >= 0) EndLink(_text.Links[static_cast<std::size_t>(open->Link)]);
    // The base of a reverse iterator lies one element further on, hence the step with std::next.
    _open.erase(std::next(open).base());
    Restyle();
    return true;
  }

  // The link covers the letters from First to the current end, so this must run before any later
  // letter is added. Line breaks and sprite placeholders count too.
  void EndLink(TextLink& link) {
    std::u32string letters;
    for (std::size_t i = static_cast<std::size_t>(link.First); i < _text.Letters.size(); ++i) {
      letters += _text.Letters[i].Code;
    }
    link.Count = static_cast<int>(letters.size());
    link.Text = ToUtf8(letters);
  }

  // Starts from the default style and applies the open tags from the outermost in, because a
  // change cannot be undone on its own. Inner tags thus override outer ones, and relative sizes
  // build on those around them.
  void Restyle() {
    LetterStyle style;
    for (const Open& each : _open) each.Apply(style);
    auto& styles = _text.Styles;
    // Each link has styles of its own. Searching those of all earlier links would take quadratic time.
    const std::ptrdiff_t first = style.Link < 0 ? 0 : _firstStyleOfLink[static_cast<std::size_t>(style.Link)];
    const auto known = std::find(styles.begin() + first, styles.end(), style);
    // If nothing was found, this is the current size, which is the index that the push below
    // fills.
    _style = static_cast<int>(known - styles.begin());
    if (known == styles.end()) styles.push_back(style);
  }

  RichText _text;
  std::vector<Open> _open;
  std::vector<std::ptrdiff_t> _firstStyleOfLink;
  int _style = 0;
};

}  // namespace

RichText RichText::Read(std::string_view text) { return Reader().Read(text); }

// Tags are not parsed but kept as letters, and each letter uses style 0, the default.
RichText RichText::Plain(std::string_view text) {
  RichText plain;
  for (const char32_t each : ToCodePoints(text)) {
    if (each != '\r') plain.Letters.push_back({each});
  }
  return plain;
}

}  // namespace qs
