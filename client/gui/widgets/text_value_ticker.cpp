/*
 * Tweens an integer and writes each step into a text as a formatted number. In monospace mode, the
 * digit runs are wrapped in fixed-width tags before the text is set.
 */
#include "client/gui/widgets/text_value_ticker.h"

#include "base/format.h"
#include "engine/motion/value_tween.h"

template class qs::KnownComponent<qs::widgets::TextValueTicker>;

namespace qs::widgets {
namespace {

// Separators are placed outside the monospace tags, so they keep their natural width.
std::string InFixedWidth(std::string_view number, float width) {
  const std::string open = Format("<mspace={0}>", width);
  const std::string close = "</mspace>";
  std::string text = open;
  // Each separator closes the open tag and starts a new one, so "1,234" becomes a tagged "1", a
  // bare comma and a tagged "234".
  for (const char each : number) text += each == ',' || each == '.' ? close + each + open : std::string(1, each);
  return text + close;
}

}  // namespace

Tween TextValueTicker::Tween(std::int64_t start, std::int64_t end, float duration) {
  return TweenValue(start, end, duration, {this, &TextValueTicker::Show});
}

Text* TextValueTicker::FindTarget() const { return Target ? Target.Get() : Owner().Get<Text>(); }

// The tween calls this for its steps. The target is looked up anew each time, and without one the
// step does nothing.
void TextValueTicker::Show(std::int64_t value) {
  Text* target = FindTarget();
  if (!target) return;
  const std::string number = Format("{0:N0}", value);
  target->SetText(UseMonospace ? InFixedWidth(number, Monospace) : number);
}

}  // namespace qs::widgets
