/*
 * Shows a trophy's picture and drives its unlocking. Create places the picture and calls
 * SetupView, which stores the trophy, listens for the end of the unlocking and hands the two
 * status flags to the animator. When the animator reports the end, OnUnlocked marks the trophy as
 * seen, which raises its TrophySeen event. The prestige view adds its effects at the same two
 * points, setup and unlocking.
 */
#include "client/features/collectables/trophies/ui/trophy_item_view.h"

#include <utility>

#include "client/features/collectables/collectables_trophies_extension.h"
#include "client/features/collectables/trophy_data.h"

template class qs::KnownComponent<qs::collectables::PrestigeTrophyItemView>;
template class qs::KnownComponent<qs::collectables::TrophyItemView>;

namespace qs::collectables {
namespace {

// Runs during static initialization and tells AnimatorScript to answer Achieved being set to true
// with TrophyUnlockedFinished.
[[maybe_unused]] const bool kUnlocksWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Bool(TrophyItemView::Achieved, true), TrophyItemView::TrophyUnlockedFinished);
  return true;
}();

}  // namespace

TrophyItemView* TrophyItemView::Create(const std::shared_ptr<TrophyData>& trophy, GameObject& container,
                                       ICollectablesViewAssetsManager& pictures, PrestigeTrophyVariant prestigeVariant,
                                       bool forceShowAchieved) {
  const bool isPrestige = trophy->Rarity == CollectablesTrophiesExtension::PrestigeTrophyRarity;
  // The variant counts only for the prestige rarity; any other rarity asks for None, whatever the
  // caller passed.
  const auto picture = pictures.GetTrophyAsset(trophy->SeasonId, trophy->Rarity,
                                               isPrestige ? prestigeVariant : PrestigeTrophyVariant::None);
  if (!picture) return nullptr;
  // Null if the picture holds no TrophyItemView; the picture then stays in the container without
  // being set up.
  auto* const view = Instantiate(*picture, &container).GetInChildren<TrophyItemView>(Search::All);
  if (view) view->SetupView(trophy, /*isButtonEnabled=*/false, forceShowAchieved);
  return view;
}

void TrophyItemView::SetupView(std::shared_ptr<TrophyData> trophy, bool isButtonEnabled, bool forceShowAchieved) {
  _trophy = std::move(trophy);
  _forceShowAchieved = forceShowAchieved;
  // Added before ShowStatus, so that an end reported as soon as Achieved is set is not missed.
  // Each call adds a listener, so a view should be set up once.
  Animator->AddListener(TrophyUnlockedFinished, {this, [this] { OnUnlocked(); }});
  ShowStatus();
  TrophyButton->Owner().SetActive(isButtonEnabled);
  if (isButtonEnabled) TrophyButton->Clicked += {this, [this] { TrophyButtonClicked(_trophy); }};
}

// The animator forgets its state whenever the trophy is hidden.
void TrophyItemView::ShowStatus() {
  // OnEnabled can run before SetupView, when there is no trophy yet.
  if (!_trophy) return;
  // A trophy just won gives Achieved true and IsSeen false, while a forced one gives true for
  // both, whatever its own flags say.
  Animator->SetBool(Achieved, _forceShowAchieved || _trophy->IsAchieved);
  Animator->SetBool(IsSeen, _forceShowAchieved || _trophy->IsSeen);
}

void TrophyItemView::OnUnlocked() {
  // The check keeps TrophySeen from being raised again for a trophy already seen.
  if (!_trophy->IsSeen) _trophy->MarkTrophyAsSeen();
}

void PrestigeTrophyItemView::SetupView(std::shared_ptr<TrophyData> trophy, bool isButtonEnabled,
                                       bool forceShowAchieved) {
  TrophyItemView::SetupView(std::move(trophy), isButtonEnabled, forceShowAchieved);
  // A prestige trophy that is won but not yet seen starts without effects; OnUnlocked switches
  // them on.
  EffectsContainer->SetActive(Trophy().IsAchieved && Trophy().IsSeen);
}

void PrestigeTrophyItemView::OnUnlocked() {
  TrophyItemView::OnUnlocked();
  EffectsContainer->SetActive(true);
}

}  // namespace qs::collectables
