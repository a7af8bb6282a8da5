/*
 * Declares the player's profile page and the configuration with which it opens. The page binds its
 * widgets by name from a template and shows the player, the sign-in state of three networks,
 * season statistics and badges. Configure comes first and picks the opening tab; later calls
 * replace single parts as data arrives, such as the profile or the tier. Clicks and tab changes
 * leave the page as events, so what they lead to is up to the listeners.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/user_profiles/forward.h"
#include "client/features/account/profile/ui/badge_info_view.h"
#include "client/features/account/profile/ui/tabs_container.h"
#include "client/features/account/profile_view_tab_type.h"
#include "client/features/account/social_account_provider.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_container.h"
#include "client/gui/widgets/stats_properties.h"
#include "engine/ui/image.h"

namespace qs::account {

struct ProfileViewConfiguration {
  std::shared_ptr<assets::ICachedTexture> UserAvatar;
  std::int64_t BonusAmount = 0;  // for connecting an account
  std::string SeasonName;
  std::string TierName;
  std::shared_ptr<const Sprite> TierSprite;
  ProfileViewTabType TabToOpen = ProfileViewTabType::Profile;
  // A reference must be bound when the struct is made and cannot be rebound, so the struct can be
  // copied but not assigned. The provider must outlive each copy, the one in ProfileView included.
  assets::ITextureDownloadModel& TextureProvider;
  account::SocialAccountProvider SocialAccountProvider;
};

// The badges of one season.
class SeasonAchievementsProperties final : public Component {
 public:
  Ref<Text> SeasonName{"SeasonName"};
  Ref<widgets::BaseContainer> BadgesContainer{"BadgesContainer"};
};

// The player's own page. The template's settings tab holds a SettingsView.
class ProfileView final : public views::RootView {
 public:
  Ref<Button> ExitButton{"_exitButton"};
  Ref<GameObject> InternalPanel{"_internalPanel"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};  // shown in place of InternalPanel
  Ref<BadgeInfoProperties> BadgeInfo{"_badgeInfo"};
  Ref<widgets::DownloadableImage> UserAvatar{"_userAvatar"};
  Ref<Text> UserName{"_userName"};
  Ref<Text> RewardValueText{"_rewardValueText"};
  RefList<GameObject> RewardPanels{"_rewardPanels"};

  // Signing out is not offered, so a template can lack the buttons for it and the short texts beside them.
  Ref<Button> FacebookConnectButton{"_facebookConnectButton"};
  // A template without an optional part leaves its field empty, so test the field before use.
  Ref<Button> FacebookSignOutButton{"_facebookSignOutButton", Presence::Optional};
  Ref<GameObject> FacebookSignedInDisplay{"_facebookSignedInDisplay"};
  Ref<GameObject> FacebookSignedInFullText{"_facebookSignedInFullText"};
  Ref<GameObject> FacebookSignedInText{"_facebookSignedInText", Presence::Optional};
  Ref<Button> GoogleConnectButton{"_googleConnectButton"};
  Ref<Button> GoogleSignOutButton{"_googleSignOutButton", Presence::Optional};
  Ref<GameObject> GoogleSignedInDisplay{"_googleSignedInDisplay"};
  Ref<GameObject> GoogleSignedInFullText{"_googleSignedInFullText"};
  Ref<GameObject> GoogleSignedInText{"_googleSignedInText", Presence::Optional};
  Ref<Button> AppleConnectButton{"_appleConnectButton"};
  Ref<Button> AppleSignOutButton{"_appleSignOutButton", Presence::Optional};
  Ref<GameObject> AppleSignedInDisplay{"_appleSignedInDisplay"};
  Ref<GameObject> AppleSignedInFullText{"_appleSignedInFullText"};
  Ref<GameObject> AppleSignedInText{"_appleSignedInText", Presence::Optional};

  Ref<Image> CurrentProfileBadge{"_currentProfileBadge"};
  Ref<Text> SeasonName{"_seasonName"};
  Ref<Text> TierName{"_tierName"};
  Ref<widgets::StatsProperties> CurrentSeasonStats{"_currentSeasonStats"};
  Ref<widgets::StatsProperties> AllTimeStats{"_allTimeStats"};
  Ref<widgets::BaseContainer> SeasonAchievementsContainer{"_seasonAchievementsContainer"};
  TemplateRef<widgets::DownloadableImage> BadgeTemplate{"_badgeTemplate"};
  TemplateRef<SeasonAchievementsProperties> SeasonAchievementsTemplate{"_seasonAchievementsTemplate"};
  Ref<TabsContainer> Tabs{"_tabs"};
  // The defaults follow the order of ProfileViewTabType: 0, 1 and 2, which are also the valid
  // indices of a container with three tabs.
  Setting<int> ProfileTabId{"_profileTabId", 0};
  Setting<int> AchievementsTabId{"_achievementsTabId", 1};
  Setting<int> SettingsTabId{"_settingsTabId", 2};

  Event<AccountType> SocialConnectClicked;
  Event<AccountType> SocialSignOutClicked;
  Event<> GuestClicked;  // the player leaves
  // Carries the tab's type, whereas the event of TabsContainer carries nothing. Subscribe before
  // Configure to hear of the first tab.
  Event<ProfileViewTabType> TabChanged;
  Event<> BadgeOpened;

  void Initialize() override;
  void OnBackButtonPressed() override;

  // Call before any other method. Raises TabChanged for the first tab.
  void Configure(const ProfileViewConfiguration& configuration);
  void UpdateSocialSignIn();
  void UpdatePlayerProfile(const api::user_profiles::IUserProfile& profile, bool shouldShowBadges);
  // Writes the label alone; a TierName held in _configuration keeps its old value.
  void SetTierName(const std::string& name) { TierName->SetText(name); }
  void SetTierSprite(std::shared_ptr<const Sprite> sprite);
  void SetSeasonName(const std::string& name) { SeasonName->SetText(name); }
  void ToggleLoader(bool isLoading);

 private:
  // The incomplete type is enough to declare Networks; the definition must be visible where
  // Networks is defined or called.
  struct NetworkParts;

  std::vector<NetworkParts> Networks() const;
  // Do not use the enum value itself as a tab id: if a template sets _achievementsTabId to 2,
  // Achievements has the enum value 1 but the tab id 2.
  int TabIdOf(ProfileViewTabType type) const;
  void OnTabChanged();
  void ShowSeasons(const api::shared::IBadges& badges, bool shouldShowBadges);
  void ShowBadges(widgets::BaseContainer& container, const std::shared_ptr<const BadgeList>& badges);

  // Empty until a configuration is stored. Fill it with emplace, because the reference in the
  // struct rules out assignment.
  std::optional<ProfileViewConfiguration> _configuration;
  std::shared_ptr<BadgeInfoView> _badgeInfoView;
  std::vector<Handle<SeasonAchievementsProperties>> _seasons;
};

}  // namespace qs::account
