#pragma once

#include <optional>
#include <string>

namespace qs::app {

// The states that the user interface can be in; several can be active at once.
enum class UIState {
  None,
  Preloader,
  Lobby,
  Game,
  Missions,
  BoltOnMissions,
  SpecialMissions,
  Rewards,
  Leaderboard,
  SeasonalChallenges,
  SeasonNew,
  ZarnelHeadStart,
  Popup,
  ServerInvokedPopup,
  Error,
  NetworkLoss,
  Tutorial,
  TutorialLayer,
  Notification,
  IsPlaying,
  Spinning,
  LobbyMaximised,
  Constellation,
  PlanetPopup,
  StarCompletePopup,
  ChangeOrientationPrompt,
  SeasonalConstellation,
  StarscapesHome,
  StarscapesSector,
  StarscapesPlanetShop,
  StarscapesSeasonalConstellation,
  LiveOps,
  ZarnelStrikes,
  PersistenceSpaceMap,
  UncollectedRewards,
  CollectablesHome,
  CollectablesTrade,
  CharmsHub,
  ShowingLoadingPanel,
  ShowingInvisibleInputBlocker,
  MissionProgressPack,
  FrenzyIntro,
  JackpotTower,
  DialADeal,
  DealsMenuOpened,
  BottomBarExpanded,
  PopupLayer,
  ScreenLayer,
  PopupLayerUpper,
  ConfirmationLayer,
  RewardPackReveal,
  PersistenceV3,
  Profile,
  Upsale,
  WaitForAdRewards,
  GamePreloader,
  WaitingForAds,
  PassThroughState,
  PiggyBankPopup,
  ServerBusy,
  LegacyTutorialLayer,
};

enum class UILayer { Root, Screen, Topbar, Popup, ServerInvokedPopup, Error, Tutorial, ChangeOrientationPrompt };

enum class ActionFlag {
  None = 0,
  DisablesCrm = 2,
  AllowNotifications = 4,
  DisablesTopbar = 8,
  HidesTopbar = 16,
  IsFullscreen = 32,
};

struct UIStateDefinition {
  UIState State = UIState::None;
  int ActionFlags = 0;
  std::optional<UILayer> Layer;
  bool IsActive = false;

  bool HasFlag(ActionFlag flag) const { return ActionFlags & static_cast<int>(flag); }
};

// The combined effect of all active states. Immutable once published.
struct StateProperties {
  bool IsTopbarEnabled = false;
  bool IsTopbarVisible = false;
  bool AreNotificationsEnabled = false;
  bool CanPopupsBeShown = false;
  bool IsFullscreen = false;
  UIState Location = UIState::None;
  UILayer Layer = UILayer::Root;
};

struct UIStateActiveStatus {
  UIState State = UIState::None;
  bool IsActive = false;
};

// Payload for a view that opens in a given state.
struct OpenStatePayload {
  UIState State = UIState::None;
  UIState FromState = UIState::None;
  std::string Location;  // where the player came from, for analytics
};

}  // namespace qs::app
