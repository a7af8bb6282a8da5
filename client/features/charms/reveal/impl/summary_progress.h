#pragma once

namespace qs::charms {

struct SummaryFragmentData;

// How a card of the summary counts a charm's new fragments.
struct SummaryProgress {
  enum class Outcome {
    Progress,
    Unlocked,  // the charm is new
    NewUses,
    MaxUses  // it has all its uses, so the fragments are kept
  };

  static SummaryProgress Of(const SummaryFragmentData& fragment);

  // While the bar moves. `progress` is the animation's, from 0 to 1, and the bar's fraction likewise.
  float BarAt(float progress) const;
  int CounterAt(float progress) const;
  // After it, when the card shows what the player has.
  float ResultingBar() const;

  Outcome State = Outcome::Progress;
  bool FillsLevel = false;  // the charm has risen, so the bar first fills up its former level
  bool HasAllUses = false;
  int Difference = 0;  // what was added
  int Start = 0;
  int End = 0;
  int Max = 0;
  int Result = 0;
  int ResultMax = 0;
};

}  // namespace qs::charms
