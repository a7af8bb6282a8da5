/*
 * One object that stands in for six card interfaces at once, for a player without cards. Three of
 * them come from the fake bases, and the other three are implemented here with inactive or empty
 * answers. Interfaces lists all six, without the fake bases, for code that registers the object
 * under each. Only Data() has real content, which comes from a default SampleCollectables.
 */
#pragma once

#include <memory>

#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/testing/fake_collectables.h"
#include "client/features/collectables/testing/sample_collectables.h"

namespace qs::collectables {

// What the popup handlers of the cards ask for, for a player who has no cards.
class NoCollectables final : public Object,
                             public FakeCollectablesModel,
                             public FakeWildcardsModel,
                             public FakeWildCardsRewardsModel,
                             public ICollectablesJackpotCardsCompleteCommand,
                             public ICollectablesSeasonEndModel,
                             public ILabOverdriveModel {
 public:
  using Interfaces =
      TypeList<ICollectablesModel, IWildcardsModel, ICollectablesWildCardsRewardsModel,
               ICollectablesJackpotCardsCompleteCommand, ICollectablesSeasonEndModel, ILabOverdriveModel>;

  // Two of the bases declare this method. One override here answers for both, and without it a
  // call on this class would be ambiguous.
  bool IsFeatureEnabled() const override { return false; }
  // The reference stays valid as long as this object, which owns the sample. The sample has season
  // 7 with album 1, and neither boxes nor wildcards.
  const CollectablesManager& Data() const override { return *_cards.Manager; }
  void Execute(std::shared_ptr<Set>) override {}
  bool SeasonEnded() const override { return false; }
  // Nothing in this class sets the property, so it changes only if a caller does so.
  collections::IBindableProperty<bool>& IsAssetsAvailableAndCanShowSeasonEndPopUp() override { return _canShowEnd; }
  void SetSeasonEndPopUpSeen() override {}
  void CheckSeasonEnd() override {}
  LabOverdriveState State() const override { return LabOverdriveState::Inactive; }
  TimeSpan OverdriveDuration() const override { return {}; }
  std::optional<LabOverdriveEventData> LabEventData() const override { return {}; }
  std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return nullptr; }

 private:
  const SampleCollectables _cards;
  collections::MutableBindableProperty<bool> _canShowEnd;
};

}  // namespace qs::collectables
