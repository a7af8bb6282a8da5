/*
 * Joins the profile view to the models behind it: the injected references are resolved during
 * construction, SetPayload may then choose the tab, and Initialize reads that choice while it
 * configures the view. Model handlers push changes into the view, and view handlers run commands
 * and log analytics. IgnoreBackButton is the state that the sign-out handlers share.
 */
#pragma once

#include <exception>
#include <memory>

#include "client/features/account/profile/ui/profile_view.h"
#include "client/features/account/sign_out_to_social_accounts_command.h"
#include "client/features/account/social_sign_in_analytics_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
// Forward declarations are enough here and below, because this header names these types only as
// references and shared_ptr targets.
class IQsAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
}
namespace qs::bonuses {
class IBonusModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class ITierRewardsModel;
struct RewardTier;
}  // namespace qs::rewards
namespace qs::seasons {
class ISeasonAssetsDownloadManager;
struct SeasonInfo;
class ISeasonModel;
}  // namespace qs::seasons
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::account {

class IPlayerProfileStatsModel;
class ISocialIconModel;

// Fetches the player's profile each time the screen opens, and starts the social sign-in.
class ProfilePresenter final : public views::BaseClosablePresenter<ProfileView>,
                               public views::IPayloadReceiver<ProfileViewTabType> {
 public:
  // Has to be called before Initialize, which passes the tab on to Configure; a later call doesn't
  // move an open screen to another tab.
  void SetPayload(ProfileViewTabType tab) override { _tabToOpen = tab; }
  void Initialize() override;
  void Dispose() override;

 private:
  ProfileViewConfiguration MakeConfiguration();
  void ShowProfile();
  void HandleOnStartupFailed(const std::exception_ptr& failure);

  // The new value is ignored because ShowProfile reads the model itself; a change to null brings
  // the loader back.
  void OnProfileChanged(const std::shared_ptr<api::user_profiles::IUserProfile>&) { ShowProfile(); }
  void OnTierChanged(const std::shared_ptr<rewards::RewardTier>& tier);
  void OnSeasonChanged(const std::shared_ptr<seasons::SeasonInfo>& season);

  void OnTabChanged(ProfileViewTabType tab);
  void SocialConnect(AccountType type);
  void SocialSignOut(AccountType type);
  void OnSignedOut(SignOutToSocialAccountsCommandResult result);
  void OnSignOutFailed(const std::exception_ptr& failure);
  // Ends the block that SocialSignOut sets: OnSignedOut calls it directly, and the error popup
  // takes it as its CloseAction.
  void AcceptBackButton() { IgnoreBackButton = false; }

  // Used as it stands when no payload is set.
  ProfileViewTabType _tabToOpen = ProfileViewTabType::Profile;

  IPlayerProfileStatsModel& _profile = Inject<IPlayerProfileStatsModel>();
  ISocialIconModel& _socialIcon = Inject<ISocialIconModel>();
  ISocialSignInModel& _socialSignIn = Inject<ISocialSignInModel>();
  SocialSignInAnalyticsModel& _socialAnalytics = Inject<SocialSignInAnalyticsModel>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  bonuses::IBonusModel& _bonuses = Inject<bonuses::IBonusModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  seasons::ISeasonAssetsDownloadManager& _seasonAssets = Inject<seasons::ISeasonAssetsDownloadManager>();
  seasons::ISeasonModel& _seasons = Inject<seasons::ISeasonModel>();
  views::CommandFactory& _commands = Inject<views::CommandFactory>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::account
