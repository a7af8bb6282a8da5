#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

namespace qs {

// Shares of a text's size, and units that don't depend on it.
struct TextLength {
  float Shares = 0;
  float Units = 0;

  float At(float size) const { return Shares * size + Units; }
  friend bool operator==(const TextLength&, const TextLength&) = default;
};

// What the tags around a letter say of it.
struct LetterStyle {
  std::optional<Color> Tint;
  std::optional<float> Opacity;
  std::string Font;
  TextLength Size{1};
  std::optional<TextLength> FixedAdvance;  // none: as wide as the letter is
  TextLength ExtraSpace;                   // after each letter
  bool IsBold = false;
  bool IsItalic = false;
  bool IsUnderlined = false;
  bool IsUnbroken = false;  // no line ends inside
  int Link = -1;

  friend bool operator==(const LetterStyle&, const LetterStyle&) = default;
};

// A letter, a line break or a picture among them.
struct Letter {
  static constexpr char32_t kSprite = 0xFFFC;

  char32_t Code = 0;
  int Style = 0;  // of RichText::Styles
  int Sprite = -1;
};

struct TextLink {
  std::string Id;
  int First = 0;  // letter
  int Count = 0;
  std::string Text;
};

struct SpriteTag {
  std::string Set;  // empty: the usual one
  std::string Name;
  int Index = -1;
};

// A text without its tags, and what they said:
//   <b> <i> <u> <color=#RRGGBBAA> <alpha=#AA> <size=24> <mspace=0.6em> <cspace=1em> <font="Name"> <nobr> <br>
//   <link="id"> <sprite=0> <sprite="Set" name="coin">
struct RichText {
  std::vector<Letter> Letters;
  std::vector<LetterStyle> Styles{{}};
  std::vector<TextLink> Links;
  std::vector<SpriteTag> Sprites;

  // What is no known tag stays as it stands.
  static RichText Read(std::string_view text);
  static RichText Plain(std::string_view text);
};

}  // namespace qs
