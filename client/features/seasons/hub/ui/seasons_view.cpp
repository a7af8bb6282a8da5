/*
 * Turns clicks on the seasons screen into events and tab changes, and shows the values it is
 * given. Configure settles whether there are seasonal challenges, ConfigureSubViews fills `_tabs`
 * accordingly, and OpenState moves from one entry to another. A tab's view is created by its
 * SubState on first opening and comes back through OnTabCreated to be attached to the screen.
 * Buttons and panels that a layout may lack are checked before use.
 */
#include "client/features/seasons/hub/ui/seasons_view.h"

#include "client/features/seasons/season_info.h"
#include "engine/scene/game_object.h"

namespace qs::seasons {
namespace {

constexpr widgets::LocalizableKey kSeasonLocked{"REWARDS_MISSIONS:SEASON_LOCKED"};

}  // namespace

void SeasonsView::Initialize() {
  BaseClosableView::Initialize();
  BoostInfo->Hide();
  TopBar->OpenRewardsView += {this, [this] { OpenState(SeasonsViewState::Rewards); }};
  ListenToTabButton(RewardsButton, SeasonsViewState::Rewards);
  ListenToTabButton(MissionsButton, SeasonsViewState::Missions);
  // This fires on each click, even if the leaderboard is already open, whereas SubViewChanged
  // needs a change of tab.
  LeaderboardButton->OnClicked += {this, [this] { LeaderboardClicked(); }};
  ListenToTabButton(LeaderboardButton, SeasonsViewState::Leaderboard);
  ListenToTabButton(BoltOnMissionsButton, SeasonsViewState::BoltOnMissions);
  ListenToTabButton(SpecialMissionsButton, SeasonsViewState::SpecialMissions);

  ConstellationButton->ClickEvent += {this, [this](const auto&) { SeasonalConstellationClicked(); }};
  // The amount is read at the time of the click, so the tooltip shows the latest one passed to
  // ConstellationAvailabilityChanged.
  LockedConstellationButton->Clicked +=
      {this, [this] { ConstellationTooltip->Show(_gemsRequired, effects::CollectionItemType::Gems); }};
  BoostInfoButton->Clicked += {this, [this] { BoostInfoClicked(); }};
  if (InfoButton) InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
}

void SeasonsView::ListenToTabButton(const Ref<CategoryContainer>& button, SeasonsViewState tab) {
  // The check lets callers pass optional buttons. The tab is captured by value because the handler
  // runs long after this call has returned.
  if (button) button->OnClicked += {this, [this, tab] { OpenState(tab); }};
}

void SeasonsView::Configure(const SeasonInfo* season, bool hasSeasonalChallenges) {
  SeasonName->SetText(season ? season->Name : "");
  // The tab needs both the feature and its template. This must be settled before
  // ConfigureSubViews, which reads the flag to decide whether to add the tab.
  _hasSeasonalChallenges = hasSeasonalChallenges && SeasonalChallengesTemplate;
  if (_hasSeasonalChallenges) ListenToTabButton(SeasonalChallengesButton, SeasonsViewState::SeasonalChallenges);
}

void SeasonsView::SetSeasonTimeLocked() { SeasonTimerLabel->Translate(kSeasonLocked); }

template <class View>
void SeasonsView::AddTab(SeasonsViewState tab, const TemplateRef<View>& content) {
  // Only the recipe for the view is stored here. try_emplace leaves an existing entry alone, so a
  // repeated call does not discard a view that is already open.
  _tabs.try_emplace(tab, Self(&content.Original()), *TabContainer,
                    Callback<SeasonsSubView&>(this, &SeasonsView::OnTabCreated),
                    Action(this, [this] { CloseClicked(); }));
}

void SeasonsView::ConfigureSubViews() {
  AddTab(SeasonsViewState::Rewards, RewardsTemplate);
  AddTab(SeasonsViewState::Leaderboard, LeaderboardTemplate);
  // The three mission tabs share a template, but each gets its own SubState and so its own view.
  // The SubViewState set on creation tells the copies apart.
  for (const auto tab :
       {SeasonsViewState::Missions, SeasonsViewState::SpecialMissions, SeasonsViewState::BoltOnMissions}) {
    AddTab(tab, MissionsTemplate);
  }
  if (_hasSeasonalChallenges) AddTab(SeasonsViewState::SeasonalChallenges, SeasonalChallengesTemplate);
}

void SeasonsView::OnTabCreated(SeasonsSubView& tab) {
  // SubState calls this after setting SubViewState and before the view gets focus, so the view is
  // attached by the time it is shown.
  AddSubView(tab);
  tab.BackButtonClicked += {this, [this] { OpenState(SeasonsViewState::Missions); }};
}

void SeasonsView::OpenState(SeasonsViewState tab) {
  // Before the tabs exist, the request is dropped without changing `_openTab`, so the same tab can
  // still be opened later.
  if (tab == _openTab || _tabs.empty()) return;
  // The old tab loses focus and is hidden before the next one is opened. On the first call there
  // is nothing to find under None.
  if (const auto open = _tabs.find(_openTab); open != _tabs.end()) open->second.HideState();

  Select(RewardsButton, tab == SeasonsViewState::Rewards);
  Select(MissionsButton, tab == SeasonsViewState::Missions);
  Select(LeaderboardButton, tab == SeasonsViewState::Leaderboard);
  Select(SeasonalChallengesButton, _hasSeasonalChallenges && tab == SeasonsViewState::SeasonalChallenges);
  Select(BoltOnMissionsButton, tab == SeasonsViewState::BoltOnMissions);
  Select(SpecialMissionsButton, tab == SeasonsViewState::SpecialMissions);
  if (BoltOnHeader) BoltOnHeader->SetActive(tab == SeasonsViewState::BoltOnMissions);
  if (GeneralHeader) GeneralHeader->SetActive(tab != SeasonsViewState::BoltOnMissions);

  // Set before the tab opens, so a request for the same tab made during its opening returns at
  // once.
  _openTab = tab;
  // A tab without an entry shows no content, but the buttons and headers have changed and
  // SubViewChanged is still raised.
  if (const auto next = _tabs.find(tab); next != _tabs.end()) next->second.OpenState(tab);
  SubViewChanged(tab);
}

void SeasonsView::Select(const Ref<CategoryContainer>& button, bool isSelected) {
  if (button) button->SetSelected(isSelected);
}

void SeasonsView::SetLastTierState(const std::shared_ptr<const Sprite>& badge) {
  FinalTierBadge->SetSprite(badge);
  TierInProgress->SetActive(false);
  TopTier->SetActive(true);
}

void SeasonsView::SetTierInProgressState(const std::shared_ptr<const Sprite>& badge,
                                         const std::shared_ptr<const Sprite>& nextBadge, float progress) {
  CurrentTierBadge->SetSprite(badge);
  NextTierBadge->SetSprite(nextBadge);
  TierProgress->SetProgress(progress);
  TierInProgress->SetActive(true);
  TopTier->SetActive(false);
}

void SeasonsView::ConstellationAvailabilityChanged(bool isAvailable, std::int64_t gemsRequired) {
  // Kept for the tooltip of the locked button, which is filled only on a click.
  _gemsRequired = gemsRequired;
  ConstellationButton->Owner().SetActive(isAvailable);
  LockedConstellationButton->Owner().SetActive(!isAvailable);
}

// Sets the same two buttons as ConstellationAvailabilityChanged, so whichever is called last
// decides which one is visible. Here the locked button also stops reacting, so its tooltip with
// the gems cannot be opened.
void SeasonsView::LockConstellationButton(bool isLocked) {
  ConstellationButton->Owner().SetActive(!isLocked);
  LockedConstellationButton->HowShown = isLocked ? Selectable::Transition::None : Selectable::Transition::ColorTint;
  LockedConstellationButton->Interactable = !isLocked;
  LockedConstellationButton->Owner().SetActive(isLocked);
}

void SeasonsView::SetUnclaimedSeasonalChallengeMilestonesCount(int count) {
  // The count is ignored until Configure has enabled the challenges, and also in layouts without
  // the widget.
  if (_hasSeasonalChallenges && UnclaimedMilestones) UnclaimedMilestones->UpdateUnclaimedMilestones(count);
}

void SeasonsView::SetSeasonalChallengesIndicator(bool isShown) {
  if (SeasonalChallengesButton) SeasonalChallengesButton->SetIndicator(isShown);
}

void SeasonsView::SetPersistenceMissionIndicator(bool isShown) {
  if (BoltOnMissionsButton) BoltOnMissionsButton->SetIndicator(isShown);
}

}  // namespace qs::seasons
