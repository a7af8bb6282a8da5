/*
 * Draws a popup of orbs in which one is selected, and fills the other panels from that selection.
 * Configure and RefreshView replace the model, Select replaces the selected id, and all three run
 * Refresh, which redraws from these two fields. Counts and offers are looked up by orb id, where a
 * null pointer means there is none. Button clicks leave the view as events, except those on a
 * tile, which come back to Select. A setup step for the template fixes the order of the tiles and
 * of the big orbs' ids before any of this.
 */
#include "client/features/rewards/popups/ui/uncollected_orbs_view.h"

#include <cstring>

#include "api/shared/records.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/packs/reward_packs_sorter_util.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::rewards {
namespace {

// The position in this array pairs a tile with its id and a big orb with its id, so a new order
// here has to match the order of the big orbs. The length also sets the size of both lists below.
constexpr std::string_view kOrbs[] = {RewardPackId::Bronze, RewardPackId::Silver, RewardPackId::Gold,
                                      RewardPackId::Purple, RewardPackId::Mythic, RewardPackId::Supernova};

void FinishOrbs(UncollectedOrbsView& view) {
  view.BigOrbIds = {std::begin(kOrbs), std::end(kOrbs)};
  for (std::size_t i = 0; i < std::size(kOrbs); ++i) {
    // Tiles is indexed without a size check, so it needs at least as many entries as kOrbs. The
    // count for "_rewardTiles" below comes from the same array.
    UncollectedRewardsRewardTile& tile = *view.Tiles[i];
    tile.RewardPackId = std::string(kOrbs[i]);
    // Drops the 12 characters of the prefix, so an id "reward_pack_x" would name its button
    // "xButton". An id shorter than the prefix would make substr throw.
    tile.TileButton->Owner().SetName(std::string(kOrbs[i].substr(std::strlen("reward_pack_"))) + "Button");
  }
  view.TradeButtons->Owner().SetParent(view.TradeButtonContainer.Get());
  view.OpenMaxText->Owner().SetParent(view.OpenMaxContainer.Get());
  view.CountText->Owner().SetParent(view.CountPanel.Get());
  view.OrbName->Owner().SetParent(view.CountPanel.Get());
}

// The initialiser is there for its side effects during static initialisation. Because of the &&,
// FinishOrbs is only registered if both lists were amended.
[[maybe_unused]] const bool kHasOrbsSkeleton =
    AmendSkeleton<UncollectedOrbsView>("_rewardTiles", {.Count = std::size(kOrbs)}) &&
    AmendSkeleton<UncollectedOrbsView>("_bigOrbs", {.Count = std::size(kOrbs)}) &&
    FinishSkeleton<UncollectedOrbsView>(FinishOrbs);

// Gives a pointer into the map instead of a copy, and null for a missing key, so a caller can test
// and use it in one condition. Don't keep the pointer across a change of _model.
template <class Map>
const auto* Find(const Map& map, const std::string& key) {
  const auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

}  // namespace

int UncollectedOrbsViewModel::NumberOfOrbs() const {
  // Counts orbs, not kinds: lists of 3 and 2 give 5. OpenMaxOrbsAllowed is then true for a maximum
  // of 4, but false for 5, as all of them fit.
  std::size_t count = 0;
  for (const auto& each : UncollectedRewards) count += each.second.size();
  return static_cast<int>(count);
}

void UncollectedOrbsView::Initialize() {
  RootView::Initialize();
  // These parts depend on the model, so they stay hidden until Refresh decides which of them
  // apply.
  TradeButtonContainer->SetActive(false);
  CollectAllButton->Owner().SetActive(false);
  CollectButton->Owner().SetActive(false);
  CountPanel->SetActive(false);
  for (const auto& each : RewardsAvailablePanels) each->SetActive(false);
  for (const auto& each : RewardsNotAvailablePanels) each->SetActive(false);

  TradeButtons->ShowDiamondConfirmationPopup += {this, [this](wallet::DiamondTradeActionType) {
                                                   // The offer is looked up at the time of the click,
                                                   // so it fits the current selection and model.
                                                   // Without one, no popup is requested.
                                                   const auto* offer = OfferOf(_selectedOrbId);
                                                   if (offer) ShowDiamondConfirmationPopup(*offer);
                                                 }};
  TradeButtons->GetMoreClicked +=
      {this, [this](const std::string&) { OpenShop(shop::ShopTab::Diamonds, _selectedOrbId); }};
}

void UncollectedOrbsView::Configure(UncollectedOrbsViewModel model) {
  SetLoadingSpinnerVisibility(true);
  _model = std::move(model);
  for (const auto& each : CloseButtons) each->Clicked += {this, [this] { ClosePressed(); }};
  for (const auto& each : Tiles) each->OnButtonPressed += {this, &UncollectedOrbsView::Select};

  // Only a priority above 0 can win, and a tie keeps the earlier entry: for 1, 3, 3 the second is
  // selected. Orbs that are merely for sale are not considered, so without uncollected orbs the
  // selection stays as it was.
  int best = 0;
  for (const auto& [orbId, orbs] : _model.UncollectedRewards) {
    const int priority = RewardPacksSorterUtil::GetPriority(orbId);
    if (priority > best) _selectedOrbId = orbId, best = priority;
  }
  Refresh();

  CollectAllButton->Clicked += {this, [this] { CollectAllPressed(CollectAllButton->Rect().Position()); }};
  CollectButton->Clicked +=
      {this, [this] { CollectOneRewardPackPressed(_selectedOrbId, CollectButton->Rect().Position()); }};
  OddsInfoButton->Clicked += {this, [this] { OddsInfoPressed(); }};
  SetLoadingSpinnerVisibility(false);
}

void UncollectedOrbsView::RefreshView(UncollectedOrbsViewModel model) {
  // The selection is kept, so after the last orb of a kind is gone the same tile stays current and
  // the panels switch to its offer, if any, or to the unavailable state.
  _model = std::move(model);
  Refresh();
}

void UncollectedOrbsView::Select(std::string orbId) {
  _selectedOrbId = std::move(orbId);
  Refresh();
}

void UncollectedOrbsView::Refresh() {
  RefreshTiles();
  for (std::size_t i = 0; i < BigOrbs.size(); ++i) {
    // The bounds check comes first, so big orbs beyond the list of ids are hidden instead of read
    // past its end.
    BigOrbs[i]->SetActive(i < BigOrbIds->size() && (*BigOrbIds)[i] == _selectedOrbId);
  }
  RefreshCollectionPanel();
  RefreshTradeButton();
  OddsInfoButton->Owner().SetActive(OfferOf(_selectedOrbId));
  RefreshOrbCounts();
}

void UncollectedOrbsView::RefreshTiles() {
  using State = UncollectedRewardsRewardTile::State;
  for (const auto& tile : Tiles) {
    const bool isSelected = *tile->RewardPackId == _selectedOrbId;
    // Tests for the key, not the length of its list. A locked tile ignores isSelected unless an
    // offer restores it below.
    if (const auto* orbs = OrbsOf(tile->RewardPackId)) {
      tile->ApplyData(isSelected ? State::Selected : State::Unlocked, static_cast<int>(orbs->size()));
    } else {
      tile->ApplyData(State::Locked, 0);
    }
    // Has to follow ApplyData, which locks the tile and hides its price. An orb with none owned
    // but an offer thus ends up clickable, with a count of 0.
    if (const auto* offer = OfferOf(tile->RewardPackId)) tile->ApplyTradingData(*offer, isSelected);
  }
}

void UncollectedOrbsView::RefreshCollectionPanel() {
  const auto* orbs = OrbsOf(_selectedOrbId);
  // The offer goes first because it has a name even when the player owns none; the count is then 0
  // and the collect button is hidden.
  if (const auto* offer = OfferOf(_selectedOrbId)) {
    CollectButton->Owner().SetActive(orbs);
    ShowOrbPanel(orbs ? orbs->size() : 0, offer->OrbName);
  } else if (orbs) {
    CollectButton->Owner().SetActive(true);
    // The name comes from the first pack, so a key in the model must have at least one orb in its
    // list.
    ShowOrbPanel(orbs->size(), orbs->front().RewardPack->Name);
  } else {
    ShowPanels(false);
  }
  CollectAllButton->Owner().SetActive(!_model.UncollectedRewards.empty());
}

void UncollectedOrbsView::ShowOrbPanel(std::size_t count, const std::string& name) {
  ShowPanels(true);
  CountText->SetText(std::to_string(count));
  OrbName->SetText(name);
  OrbNameAnimation->Play();
}

void UncollectedOrbsView::ShowPanels(bool areRewardsAvailable) {
  CountPanel->SetActive(areRewardsAvailable);
  for (const auto& each : RewardsAvailablePanels) each->SetActive(areRewardsAvailable);
  for (const auto& each : RewardsNotAvailablePanels) each->SetActive(!areRewardsAvailable);
}

void UncollectedOrbsView::RefreshTradeButton() {
  const auto* offer = OfferOf(_selectedOrbId);
  TradeButtonContainer->SetActive(offer);
  if (!offer) return;
  TradeButtons->SetupStaticView({.UserIsAbleToPerformTradeAction = offer->HasEnoughDiamonds,
                                 .DiamondCost = offer->Cost,
                                 .TradeActionType = wallet::DiamondTradeActionType::UrvRewardPack,
                                 .ActionLocation = _selectedOrbId});
}

void UncollectedOrbsView::RefreshOrbCounts() {
  // Leaves the labels alone when there is nothing to open, as RefreshCollectionPanel has already
  // hidden the collect-all button. Otherwise 12 orbs with a maximum of 10 show " (10)", while 10
  // orbs show the open-all text.
  if (_model.UncollectedRewards.empty()) return;
  const bool isLimited = _model.OpenMaxOrbsAllowed();
  OpenMaxContainer->SetActive(isLimited);
  OpenAllText->SetActive(!isLimited);
  OpenMaxText->SetText(isLimited ? " (" + std::to_string(_model.MaxOrbsOpen) + ")" : "");
}

const wallet::OrbDiamondTradeActionData* UncollectedOrbsView::OfferOf(const std::string& orbId) const {
  return Find(_model.TradeData, orbId);
}

const std::vector<UncollectedRewardPack>* UncollectedOrbsView::OrbsOf(const std::string& orbId) const {
  return Find(_model.UncollectedRewards, orbId);
}

}  // namespace qs::rewards
