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

  // Fractions of the bar. `progress` is the animation's, from 0 to 1.
  float BarAt(float progress) const;
  float BarWhenSkipped() const { return HasAllUses ? 1 : ShareOf(End); }
  int CounterAt(float progress) const;

  Outcome State = Outcome::Progress;
  int Start = 0;
  int End = 0;
  int Max = 0;
  int Difference = 0;  // what was added
  bool HasAllUses = false;

 private:
  float ShareOf(int amount) const;
};

}  // namespace qs::charms
