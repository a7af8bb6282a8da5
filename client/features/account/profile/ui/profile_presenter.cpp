/*
 * Feeds the profile screen from the player, season, tier and bonus models and turns its clicks
 * into commands, analytics and popups. Initialize starts the profile request, subscribes to models
 * and view, then configures the view, which opens the first tab. From then on ShowProfile runs on
 * each tab change and each profile change, and swaps the loader for the profile once there is one.
 * Signing out blocks the back button until the command succeeds or its error popup is closed.
 */
#include "client/features/account/profile/ui/profile_presenter.h"

#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/account/profile/player_profile_stats_model.h"
#include "client/features/account/sign_in/popup_view_models.h"
#include "client/features/account/social_icon_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/seasons/season_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::account {

void ProfilePresenter::Initialize() {
  _uiState.UpdateState(app::UIState::Profile, true);
  // The request may finish before the OnChange subscription below; the profile isn't lost, since
  // ShowProfile reads the model's current value when the first tab opens.
  _profile.Startup()->Fail({this, &ProfilePresenter::HandleOnStartupFailed});

  _tiers.CurrentTier().OnChange += {this, &ProfilePresenter::OnTierChanged};
  _seasons.CurrentSeason().OnChange += {this, &ProfilePresenter::OnSeasonChanged};
  _profile.PlayerProfile().OnChange += {this, &ProfilePresenter::OnProfileChanged};
  View().SocialConnectClicked += {this, &ProfilePresenter::SocialConnect};
  View().SocialSignOutClicked += {this, &ProfilePresenter::SocialSignOut};
  View().GuestClicked += {this, &ProfilePresenter::CloseView};
  View().TabChanged += {this, &ProfilePresenter::OnTabChanged};
  View().BadgeOpened += {this, [this] { _analytics.LogBadgeShown(); }};

  View().Configure(MakeConfiguration());  // opens a tab, and OnTabChanged shows the profile
}

void ProfilePresenter::Dispose() { _uiState.UpdateState(app::UIState::Profile, false); }

ProfileViewConfiguration ProfilePresenter::MakeConfiguration() {
  // Bonus, season and tier can each be null here. Season and tier are refreshed later by their
  // change handlers; the bonus amount is read just this once per opening.
  const auto bonus = _bonuses.GetBonus<api::bonuses::ISocialConnectBonus>().Value();
  const auto season = _seasons.CurrentSeason().Value();
  const auto tier = _tiers.CurrentTier().Value();
  return {.UserAvatar = _socialIcon.UserAvatar(),
          .BonusAmount = bonus ? bonus->DisplayAmount : -1,
          .SeasonName = season ? season->Name : "",
          .TierName = tier ? tier->Name : "",
          .TierSprite = tier ? _seasonAssets.GetBadgeSprite(tier) : nullptr,
          .TabToOpen = _tabToOpen,
          .TextureProvider = _textures,
          .SocialAccountProvider = SocialAccountProvider(_socialSignIn)};
}

void ProfilePresenter::ShowProfile() {
  const auto profile = _profile.PlayerProfile().Value();
  if (profile) View().UpdatePlayerProfile(*profile, true);
  View().ToggleLoader(!profile);
}

void ProfilePresenter::HandleOnStartupFailed(const std::exception_ptr& failure) {
  // CloseView is passed as a callback, so the screen stays until the reporter invokes it.
  _errors.Report(errors::Error::GenericError().CloneWithException(failure), {this, &ProfilePresenter::CloseView});
}

void ProfilePresenter::OnTierChanged(const std::shared_ptr<rewards::RewardTier>& tier) {
  View().SetTierSprite(tier ? _seasonAssets.GetBadgeSprite(tier) : nullptr);
  View().SetTierName(tier ? tier->Name : "");
}

void ProfilePresenter::OnSeasonChanged(const std::shared_ptr<seasons::SeasonInfo>& season) {
  View().SetSeasonName(season ? season->Name : "");
}

void ProfilePresenter::OnTabChanged(ProfileViewTabType tab) {
  // The tab opened by Configure comes through here too, so the first tab is logged like a later
  // one.
  switch (tab) {
    case ProfileViewTabType::Profile:
      _analytics.LogProfileTabFromProfileShown();
      break;
    case ProfileViewTabType::Achievements:
      _analytics.LogAchievementsShown();
      break;
    case ProfileViewTabType::Settings:
      _analytics.LogSettingsShown();
      break;
  }
  ShowProfile();
}

void ProfilePresenter::SocialConnect(AccountType type) {
  _socialAnalytics.LogSocialConnectClicked(type);
  _commands.Get<ILoginToSocialAccountsCommand>()->Execute(type);
}

void ProfilePresenter::SocialSignOut(AccountType type) {
  _socialAnalytics.LogSocialSignOutClicked(type);
  // Set before Execute: if the command settled at once, a later assignment would undo the reset in
  // OnSignedOut and leave the back button dead.
  IgnoreBackButton = true;
  _commands.Get<ISignOutToSocialAccountsCommand>()
      ->Execute(type)
      ->Then({this, &ProfilePresenter::OnSignedOut})
      ->Fail({this, &ProfilePresenter::OnSignOutFailed});
}

void ProfilePresenter::OnSignedOut(SignOutToSocialAccountsCommandResult result) {
  // The back button is released for any result; the view is touched only if it still exists,
  // because the sign-out can finish after the screen has closed.
  AcceptBackButton();
  if (result == SignOutToSocialAccountsCommandResult::Completed && HasView()) View().UpdateSocialSignIn();
}

void ProfilePresenter::OnSignOutFailed(const std::exception_ptr&) {
  // The back button stays ignored while this popup is up, until its CloseAction calls
  // AcceptBackButton.
  _viewManager.OpenView(views::ViewDefinitions::SignOutErrorPopupView,
                        {.Payload = views::Payload(
                             SignOutErrorPopupViewModel{.CloseAction = {this, &ProfilePresenter::AcceptBackButton}})});
}

}  // namespace qs::account
