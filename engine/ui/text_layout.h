#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "engine/ui/font.h"
#include "engine/ui/rich_text.h"

namespace qs {

struct TextFormat {
  std::vector<std::shared_ptr<Font>> Fonts;  // one for each style of the text
  float Size = 0;
  float LineSpacing = 0;                                 // between two lines, as a fraction of Size
  float Width = std::numeric_limits<float>::infinity();  // the width at which lines wrap
};

// The positions of a text's letters, measured right and down from its upper left corner.
struct TextLayout {
  struct Place {
    float Left = 0;
    float Width = 0;
    float Size = 0;
  };
  struct Line {
    int First = 0;  // the index of the first letter
    int Count = 0;
    float Width = 0;  // without the spaces at its end
    float Top = 0;
    float Height = 0;
    float Base = 0;  // the baseline
  };

  std::vector<Place> Letters;
  std::vector<Line> Lines;
  Vector2 Size;
  bool BreaksWords = false;  // a word was longer than a line

  static TextLayout Of(const RichText& text, const TextFormat& format);
};

}  // namespace qs
