/*
 * Keeps a season's state in plain properties that a test sets directly, while code under test
 * reads the same objects through the interface. Requests succeed at once, and no season event is
 * raised unless the test does so.
 */
#pragma once

#include "client/features/seasons/season_model.h"

namespace qs::seasons {

// The test sets the values. At first there is no season.
class FakeSeasonModel : public ISeasonModel {
 public:
  // The overrides below return this concrete type in place of the interface's, which C++ allows
  // for references to derived classes.
  template <class T>
  using Value = collections::MutableBindableProperty<T>;

  Value<std::shared_ptr<SeasonInfo>> Current;
  Value<DateTime> SeasonEnd;
  Value<bool> HasEnded;
  Value<bool> Overrides;  // the balance
  Value<SeasonsViewState> Tab;

  Value<std::shared_ptr<SeasonInfo>>& CurrentSeason() override { return Current; }
  Value<DateTime>& EndOfSeasonTime() override { return SeasonEnd; }
  Value<bool>& SeasonAlreadyEnded() override { return HasEnded; }
  Value<bool>& ShouldOverrideBalance() override { return Overrides; }
  Value<SeasonsViewState>& CurrentStateActive() override { return Tab; }
  void SetCurrentState(SeasonsViewState state) override { Tab.Set(state); }
  bool HasUncollectedRewards() const override { return false; }
  Task<> UpdateSeason() override { return Task<>::FromResult(); }
  Task<> SendSetSeasonPopUpSeen() override {
    // Needs a season in Current. The flag changes in place, so Current itself isn't set anew.
    Current.Value()->IsPopUpSeen = true;
    return Task<>::FromResult();
  }
};

}  // namespace qs::seasons
