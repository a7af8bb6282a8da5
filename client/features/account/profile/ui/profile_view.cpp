/*
 * Fills the profile screen and reports its clicks as events. Initialize wires the template's
 * buttons and tabs; Configure has to run before UpdateSocialSignIn or a profile with badges,
 * because it stores the configuration they read and creates the card that badge clicks open.
 * UpdatePlayerProfile may run many times: it throws away the old season cards and builds new ones.
 * The table from Networks drives both the wiring and the refresh of the social buttons.
 */
#include "client/features/account/profile/ui/profile_view.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "api/user_profiles/records.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/utils/currency_format_util.h"
#include "client/gui/widgets/size_fitter.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::account::SeasonAchievementsProperties>;

namespace qs::account {
namespace {

// Tolerates a null handle, so a template may leave such a part out.
void SetActive(const Handle<GameObject>& object, bool isActive) {
  if (object) object->SetActive(isActive);
}
void SetActive(const Handle<Button>& button, bool isActive) {
  if (button) button->Owner().SetActive(isActive);
}

void ShowStats(const widgets::StatsProperties& panel,
               const std::shared_ptr<api::user_profiles::IZarnelSeasonStats>& stats) {
  // Without stats the panel keeps the texts it had.
  if (!stats) return;
  panel.SpinsText->SetText(std::to_string(stats->Spins));
  panel.JackpotWInsText->SetText(std::to_string(stats->JackpotWins));
  panel.ZarnelBonusSpins->SetText(std::to_string(stats->ZarnelBonusSpins));
  panel.ZarnelsText->SetText(std::to_string(stats->Zarnel));
  panel.TierUpgradesText->SetText(std::to_string(stats->TierUpgrades));
}

// The season lists only ids. Badges that the account doesn't list are left out.
std::shared_ptr<const BadgeList> BadgesOf(std::vector<int> ids, const BadgeList& ofAccount) {
  // The ids are a copy, so sorting leaves the profile's own list alone. Ids 7, 3, 5 with an
  // account that lists 3 and 7 give badges 3, 7; a repeated id would give its badge twice.
  std::ranges::sort(ids);
  auto badges = std::make_shared<BadgeList>();
  for (const int id : ids) {
    const auto badge = std::ranges::find_if(ofAccount, [&](const auto& each) { return each->Id == id; });
    if (badge != ofAccount.end()) badges->push_back(*badge);
  }
  return badges;
}

}  // namespace

// Holds references to the view's own fields, so an instance must not outlive the view.
struct ProfileView::NetworkParts {
  AccountType Type;
  const Ref<Button>& ConnectButton;
  const Ref<Button>& SignOutButton;
  const Ref<GameObject>& SignedInDisplay;
  const Ref<GameObject>& SignedInFullText;
  const Ref<GameObject>& SignedInText;
};

std::vector<ProfileView::NetworkParts> ProfileView::Networks() const {
  return {{AccountType::Apple, AppleConnectButton, AppleSignOutButton, AppleSignedInDisplay, AppleSignedInFullText,
           AppleSignedInText},
          {AccountType::Google, GoogleConnectButton, GoogleSignOutButton, GoogleSignedInDisplay, GoogleSignedInFullText,
           GoogleSignedInText},
          {AccountType::Facebook, FacebookConnectButton, FacebookSignOutButton, FacebookSignedInDisplay,
           FacebookSignedInFullText, FacebookSignedInText}};
}

void ProfileView::Initialize() {
  ExitButton->Clicked += {this, [this] { GuestClicked(); }};
  for (const NetworkParts& each : Networks()) {
    // Copied out for the lambdas, since the table is a temporary that is gone when the loop ends.
    const AccountType type = each.Type;
    each.ConnectButton->Clicked += {this, [this, type] { SocialConnectClicked(type); }};
    // The sign-out button may be missing; the connect button is used without a check.
    if (each.SignOutButton) each.SignOutButton->Clicked += {this, [this, type] { SocialSignOutClicked(type); }};
  }
  Tabs->TabChanged += {this, &ProfileView::OnTabChanged};
}

void ProfileView::OnBackButtonPressed() {
  GameObject& badge = BadgeInfo->Owner();
  // The first press hides an open badge card; only a press with the card hidden reaches the root
  // view.
  badge.IsActive() ? badge.SetActive(false) : RootView::OnBackButtonPressed();
}

void ProfileView::Configure(const ProfileViewConfiguration& configuration) {
  _configuration.emplace(configuration);
  _badgeInfoView = Make<BadgeInfoView>(*BadgeInfo, configuration.TextureProvider);
  _badgeInfoView->BadgeOpened += {this, [this] { BadgeOpened(); }};

  for (const auto& each : RewardPanels) {
    each->SetActive(!configuration.SocialAccountProvider.IsAnyAccountConnected());
  }
  UserAvatar->SetCachedTexture(configuration.UserAvatar);
  RewardValueText->SetText(utils::CurrencyFormatUtil::Format(configuration.BonusAmount, false));
  SetSeasonName(configuration.SeasonName);
  SetTierName(configuration.TierName);
  SetTierSprite(configuration.TierSprite);
  // Comes after the configuration is stored: showing the tab raises TabChanged, and the listener
  // may call UpdatePlayerProfile at once, which reads the configuration for badge textures.
  Tabs->ShowTab(TabIdOf(configuration.TabToOpen));
  UpdateSocialSignIn();
}

int ProfileView::TabIdOf(ProfileViewTabType type) const {
  switch (type) {
    case ProfileViewTabType::Achievements:
      return AchievementsTabId;
    case ProfileViewTabType::Settings:
      return SettingsTabId;
    case ProfileViewTabType::Profile:
      break;
  }
  return ProfileTabId;
}

// Inverse of TabIdOf; an index that is neither achievements nor settings counts as the profile
// tab.
void ProfileView::OnTabChanged() {
  const int index = Tabs->CurrentTabIndex();
  TabChanged(index == AchievementsTabId ? ProfileViewTabType::Achievements
             : index == SettingsTabId   ? ProfileViewTabType::Settings
                                        : ProfileViewTabType::Profile);
}

void ProfileView::UpdateSocialSignIn() {
  const SocialAccountProvider& accounts = _configuration->SocialAccountProvider;
  for (const NetworkParts& each : Networks()) {
    // Each flag implies the one before it. A signed-in account that can't be signed out shows the
    // display and SignedInFullText; one that can shows the display, SignedInText and the sign-out
    // button; an unsupported network shows none of these parts.
    const bool isSupported = accounts.IsSocialAccountSupported(each.Type);
    const bool isSignedIn = isSupported && accounts.IsSocialAccountSignedIn(each.Type);
    const bool canSignOut = isSignedIn && accounts.CanSignOut(each.Type);
    SetActive(each.ConnectButton, isSupported && !isSignedIn);
    SetActive(each.SignedInDisplay, isSignedIn);
    SetActive(each.SignedInFullText, isSignedIn && !canSignOut);
    SetActive(each.SignedInText, canSignOut);
    SetActive(each.SignOutButton, canSignOut);
  }
}

void ProfileView::SetTierSprite(std::shared_ptr<const Sprite> sprite) {
  CurrentProfileBadge->Owner().SetActive(sprite != nullptr);  // without a sprite, the image would be a plain rectangle
  // The sprite is moved only after the null test above; moved first, it would test as null and the
  // badge would stay hidden.
  CurrentProfileBadge->SetSprite(std::move(sprite));
}

void ProfileView::ToggleLoader(bool isLoading) {
  LoadingPanel->SetActive(isLoading);
  InternalPanel->SetActive(!isLoading);
}

void ProfileView::UpdatePlayerProfile(const api::user_profiles::IUserProfile& profile, bool shouldShowBadges) {
  // The exchange empties _seasons before anything is destroyed, and the null test skips a card
  // that is already gone.
  for (const auto& each : std::exchange(_seasons, {})) {
    if (each) DestroyNow(each->Owner());
  }
  SeasonAchievementsContainer->Clear();

  UserName->SetText(profile.ProfileName);
  if (profile.Stats) {
    ShowStats(*AllTimeStats, profile.Stats->AllTime);
    ShowStats(*CurrentSeasonStats, profile.Stats->CurrentSeason);
  }
  if (profile.Badges) ShowSeasons(*profile.Badges, shouldShowBadges);
}

void ProfileView::ShowSeasons(const api::shared::IBadges& badges, bool shouldShowBadges) {
  for (const auto& each : badges.SeasonBadges) {
    auto& season = SeasonAchievementsTemplate.Create(&SeasonAchievementsContainer->Owner());
    season.SeasonName->SetText(each->Name);
    // Runs after SetText, so the fit can take in the new name; the fitter is optional.
    if (auto* fitter = season.Owner().Get<widgets::SizeFitter>()) fitter->Fit();
    if (shouldShowBadges) ShowBadges(*season.BadgesContainer, BadgesOf(each->Badges, badges.AccountBadges));
    SeasonAchievementsContainer->PutItem(widgets::ContainerItem(season));
    _seasons.emplace_back(&season);
  }
}

void ProfileView::ShowBadges(widgets::BaseContainer& container, const std::shared_ptr<const BadgeList>& badges) {
  for (std::size_t i = 0; i < badges->size(); ++i) {
    auto& badge = BadgeTemplate.Create(&container.Owner());
    badge.SetCachedTexture(_configuration->TextureProvider.GetCachedTexture(badges->at(i)->Url));
    // Capturing the shared list keeps it alive as long as the handler; i is the place in this
    // season's sorted list, so paging stays within the season.
    badge.Owner().GetOrAdd<Button>().Clicked += {this, [this, badges, i] { _badgeInfoView->Open(badges, i); }};
    container.PutItem(widgets::ContainerItem(badge));
  }
}

}  // namespace qs::account
