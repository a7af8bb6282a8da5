#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

namespace qs {

// A length with a part relative to the font size and an absolute part.
struct TextLength {
  float Shares = 0;
  float Units = 0;

  float At(float size) const { return Shares * size + Units; }
  friend bool operator==(const TextLength&, const TextLength&) = default;
};

// The style that the enclosing tags give a letter.
struct LetterStyle {
  std::optional<Color> Tint;
  std::optional<float> Opacity;
  std::string Font;
  TextLength Size{1};
  std::optional<TextLength> FixedAdvance;  // unset: the letter's own width
  TextLength ExtraSpace;                   // after each letter
  bool IsBold = false;
  bool IsItalic = false;
  bool IsUnderlined = false;
  bool IsUnbroken = false;  // no line break inside
  int Link = -1;

  friend bool operator==(const LetterStyle&, const LetterStyle&) = default;
};

// A letter, a line break or an inline picture.
struct Letter {
  static constexpr char32_t kSprite = 0xFFFC;

  char32_t Code = 0;
  int Style = 0;  // an index into RichText::Styles
  int Sprite = -1;
};

struct TextLink {
  std::string Id;
  int First = 0;  // the index of the first letter
  int Count = 0;
  std::string Text;
};

struct SpriteTag {
  std::string Set;  // empty means the default set
  std::string Name;
  int Index = -1;
};

// A text split into its letters and the styles that its tags define:
//   <b> <i> <u> <color=#RRGGBBAA> <alpha=#AA> <size=24> <mspace=0.6em> <cspace=1em> <font="Name"> <nobr> <br>
//   <link="id"> <style=url> <sprite=0> <sprite="Set" name="coin">
struct RichText {
  std::vector<Letter> Letters;
  std::vector<LetterStyle> Styles{{}};
  std::vector<TextLink> Links;
  std::vector<SpriteTag> Sprites;

  // Unknown tags are kept as plain text.
  static RichText Read(std::string_view text);
  static RichText Plain(std::string_view text);
};

}  // namespace qs
