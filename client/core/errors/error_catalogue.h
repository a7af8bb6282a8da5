/*
 * Groups the texts of the features' errors by feature, as compile-time constants. An entry holds
 * only pointers to a description and a title, and calling it builds a fresh Error, to which the
 * reporting code can add an exception or metadata. Static constexpr members are implicitly inline,
 * so many source files can include these definitions without clashes at link time. Error::IsEqual
 * looks at the texts and not at the entry, so entries with the same description and title count as
 * one error, whichever struct they come from.
 */
#pragma once

#include "client/core/errors/error.h"

// The features' errors that can be shown to the player. Errors of the client as a whole are members of Error.
namespace qs::errors {

// Names and keys do not follow one vocabulary: the milestone entry has a ZARNEL key, and the
// mission chase entry has a plain MISSION key. Look for a text by its key, not by the name of the
// constant.
struct DiamondCurrencyErrors {
  static constexpr CataloguedError ErrorUnlockingMilestone{"ERROR_ZARNEL_MILESTONE_UNLOCK"};
  // Has the same key and title as OrbError::ErrorRetrievingOrb, so IsEqual cannot tell the two
  // apart. If both are open at once, one popup serves both.
  static constexpr CataloguedError ErrorRetrievingOrb{"ERROR_ORB_TRADE"};
  static constexpr CataloguedError ErrorUnlockingPremiumMission{"ERROR_PREMIUM_MISSION_UNLOCK"};
  static constexpr CataloguedError ErrorRevivingMissionChase{"ERROR_MISSION_REVIVE"};
  static constexpr CataloguedError ErrorClaimingDiamondReward{"ERROR_CLAIM_DIAMONDS"};
  // An error like its neighbours in spite of its name, as the key shows.
  static constexpr CataloguedError BonusReady{"ERROR_BONUS_CLAIM"};
};

// Except for the cancelled payment, these entries share the default title, so their descriptions
// alone keep them apart.
struct PaymentError {
  static constexpr CataloguedError LoadCatalog{"ERROR_PAYMENT_LOAD_CATALOG"};
  static constexpr CataloguedError PaymentNotConsumed{"ERROR_PAYMENT_NOT_CONSUMED"};
  static constexpr CataloguedError PaymentFailed{"ERROR_PAYMENT_FAILED"};
  static constexpr CataloguedError ResumptionIncomplete{"ERROR_PAYMENT_RESUMPTION_INCOMPLETE"};
  // Passes a title of its own as the second argument. Without it, the player would see
  // ERROR_GENERIC_TITLE above the message about the cancelled transaction.
  static constexpr CataloguedError PaymentUserCanceled{"ERROR_PAYMENT_TRANSACTION_CANCELED",
                                                       "ERROR_PAYMENT_TRANSACTION_CANCELED_TITLE"};
  static constexpr CataloguedError PurchaseClientNotReady{"ERROR_PAYMENT_PURCHASE_CLIENT_NOT_READY"};
  static constexpr CataloguedError ShopNotAvaliable{"ERROR_PAYMENT_SHOP_NOT_AVAILABLE_ANDROID"};
  static constexpr CataloguedError PaymentDisabled{"ERROR_PAYMENT_DISABLED"};
  static constexpr CataloguedError PaymentShopDisabled{"ERROR_PAYMENT_SHOP_DISABLED"};
};

struct SocialSignInError {
  static constexpr CataloguedError SignInFailedError{"ERROR_SIGN_IN_FAILED"};
  static constexpr CataloguedError MigrationFailedError{"ERROR_SIGN_IN_MIGRATION_FAILED"};
};

struct GameError {
  static constexpr CataloguedError CollectJackpotFailed{"ERROR_GAME_COLLECT_JACKPOT_FAILED"};
  static constexpr CataloguedError UnhandledGameError{"ERROR_GAME_UNHANDLED"};
  static constexpr CataloguedError RecoveryFailed{"ERROR_GAME_RECOVERY_FAILED"};
  static constexpr CataloguedError GameRemovedError{"ERROR_GAME_REMOVED"};
};

struct AssetError {
  static constexpr CataloguedError DeviceStorageFull{"ERROR_ASSET_DEVICE_STORAGE_FULL"};
  // Differs from Error::GenericError in its key, so the two are not equal and do not share a
  // popup.
  static constexpr CataloguedError GenericAssetError{"ERROR_ASSET_GENERIC"};
};

struct BottomBarError {
  static constexpr CataloguedError LobbyModulesApiError{"ERROR_GETTING_LOBBY_MODULES_API_CALL"};
};

struct CharmsError {
  static constexpr CataloguedError CharmsBundlesLoadError{"ERROR_CHARMS_BUNDLES_LOAD_FAILED"};
  static constexpr CataloguedError ActivationError{"ERROR_CHARM_ACTIVATE"};
};

struct OrbError {
  static constexpr CataloguedError ErrorRetrievingOrb{"ERROR_ORB_TRADE"};
  static constexpr CataloguedError ErrorOrbNotReceived{"After collecting did not receive an orb"};  // a text, not a key
};

struct SeasonError {
  static constexpr CataloguedError SeasonBundleLoadError{"ERROR_SEASON_BUNDLES_LOAD_FAILED"};
};

struct AdsError {
  static constexpr CataloguedError AdsRewardsTimeoutError{"ERROR_ADS_REWARDS_TIMEOUT"};
};

// The last two entries both concern misconfigured multipliers, but the second has a separate key
// for the purchase. Giving them one key would merge their popups and hide from the player which
// case occurred.
struct DailySupremeSpinError {
  static constexpr CataloguedError ErrorMissingPremiumWheel{"ERROR_SUPREME_SPIN_NO_PREMIUM_WHEEL_INFO"};
  static constexpr CataloguedError ErrorMissingMultipliers{"ERROR_SUPREME_SPIN_NO_MULTIPLIERS"};
  static constexpr CataloguedError ErrorMisconfiguredMultipliers{"ERROR_SUPREME_SPIN_MISCONFIGURED_MULTIPLIERS"};
  static constexpr CataloguedError ErrorPurchasedMisconfiguredMultipliers{
      "ERROR_SUPREME_SPIN_PURCHASE_MISCONFIGURED_MULTIPLIERS"};
};

// The prefix before the colon is part of both strings, and CataloguedError stores them unchanged.
// Code that looks up or compares these keys has to use the full string, prefix included.
struct WebRequestConcurrencyError {
  static constexpr CataloguedError CollectConcurrencyError{
      "ERROR_POPUP:ERROR_COLLECTION_CONCURRENT_REQUEST_DESCRIPTION",
      "ERROR_POPUP:ERROR_COLLECTION_CONCURRENT_REQUEST_TITLE"};
};

// Only the descriptions have the ERROR_POPUP prefix here. No title is passed, so these errors take
// the default ERROR_GENERIC_TITLE, which has no prefix.
struct AppChargeError {
  static constexpr CataloguedError AppChargeOtpError{"ERROR_POPUP:ERROR_APPCHARGE_OTP_FAILED_DESCRIPTION"};
  static constexpr CataloguedError AppChargeCheckoutError{"ERROR_POPUP:ERROR_APPCHARGE_CHECKOUT_FAILED_DESCRIPTION"};
  static constexpr CataloguedError AppChargeUnseenPaymentsLoadFailed{"ERROR_POPUP:UNSEEN_PAYMENTS_LOAD_FAILED"};
  static constexpr CataloguedError AppChargeUpdateUnseenPaymentFailed{"ERROR_POPUP:UPDATE_UNSEEN_PAYMENT_FAILED"};
};

// All of these have the default title, so the description is the only thing that separates, say, a
// failed click inside the inbox from one outside it. A new entry needs a new key, or it will count
// as equal to an existing one.
struct CRMInboxError {
  static constexpr CataloguedError InboxServiceError{"ERROR_CRM_INBOX_INIT_FAILED"};
  static constexpr CataloguedError InboxUpdateError{"ERROR_CRM_INBOX_UPDATE_FAILED"};
  static constexpr CataloguedError InboxClickError{"ERROR_CRM_INBOX_CLICK_FAILED"};
  static constexpr CataloguedError InboxLoadError{"ERROR_CRM_INBOX_LOAD_FAILED"};
  static constexpr CataloguedError OutsideInboxClickError{"ERROR_CRM_INBOX_OUTSIDE_CLICK_FAILED"};
  static constexpr CataloguedError OutsideInboxLoadError{"ERROR_CRM_INBOX_OUTSIDE_LOAD_FAILED"};
  static constexpr CataloguedError InboxOverviewError{"ERROR_CRM_INBOX_GET_OVERVIEW_FAILED"};
  static constexpr CataloguedError WebsocketRecoveryTimedOut{"ERROR_CRM_INBOX_WEBSOCKET_RECOVERY_TIMED_OUT"};
};

struct MissionError {
  static constexpr CataloguedError MissionHubLocationMismatchError{"ERROR_MISSION_HUB_LOCATION_MISMATCH"};
};

struct MissionProgressPackError {
  static constexpr CataloguedError ProgressPackMissionObjectiveError{"ERROR_PROGRESS_PACK_OBJECTIVE_MISCONFIGURED"};
};

// CrmError and CrmTileError also have a TextureLoadingError, each with another key. The name of
// the struct therefore decides which message appears, and swapping one for another still compiles.
struct VariableCrmError {
  static constexpr CataloguedError TextureLoadingError{"VARIABLE_CRM_TEXTURE_LOADING_ERROR"};
  static constexpr CataloguedError NoTemplateError{"VARIABLE_CRM_MISSING_TEMPLATE_ERROR"};
  static constexpr CataloguedError WrongTargetError{"ERROR_WRONG_CRM_TARGET"};
  static constexpr CataloguedError NoTextureError{"NO_CRM_TEXTURE"};
};

struct CrmError {
  static constexpr CataloguedError TextureLoadingError{"CRM_TEXTURE_LOADING_ERROR"};
};

struct CrmTileError {
  static constexpr CataloguedError TextureLoadingError{"CRM_TILE_TEXTURE_LOADING_ERROR"};
  static constexpr CataloguedError SecondaryTextureLoadingError{"CRM_TILE_SECONDARY_TEXTURE_LOADING_ERROR"};
};

struct CollectablesError {
  static constexpr CataloguedError CollectablesRefreshError{"COLLECTABLES_REFRESH_ERROR"};
  static constexpr CataloguedError WildcardsApplyError{"WILDCARDS_APPLY_ERROR"};
};

struct GoldenCasesError {
  static constexpr CataloguedError OpenGoldenCasesError{"OPEN_GOLDEN_CASES_ERROR"};
  static constexpr CataloguedError GoldenCasesFeatureTurnedOffError{"GOLDEN_CASES_FEATURE_TURNED_OFF_ERROR"};
  static constexpr CataloguedError ResumeGoldenCasesError{"RESUME_GOLDEN_CASES_ERROR"};
  static constexpr CataloguedError CollectRewardChaseCollectionError{"COLLECT_REWARD_CHASE_ERROR"};
  static constexpr CataloguedError GoldenCasesRewardCollectionError{"COLLECT_GOLDEN_CASES_REWARD_ERROR"};
};

struct LabOverdriveError {
  static constexpr CataloguedError LabOverdriveEndError{"LAB_OVERDRIVE_END_ERROR"};
};

struct AppsFlyerError {
  static constexpr CataloguedError AppsFlyerInternalError{"APPS_FLYER_ERROR"};
};

struct EngagementExtensionError {
  static constexpr CataloguedError OpenLobbyError{"OPEN_LOBBY_ERROR"};
};

struct DealsMenuError {
  static constexpr CataloguedError NotificationDataReadError{"NOTIFICATION_DATA_READ_ERROR"};
  static constexpr CataloguedError NotificationDataWriteError{"NOTIFICATION_DATA_WRITE_ERROR"};
};

// Errors of several areas, among them network, missions, rewards and ads. Check here as well as in
// the feature's own struct before adding an entry: the ads errors, for example, are divided
// between this struct and AdsError.
struct QsError {
  static constexpr CataloguedError GenericNetworkError{"ERROR_NETWORK_GENERIC"};
  static constexpr CataloguedError UnableToAwardBadge{"ERROR_CRM_BADGE"};
  static constexpr CataloguedError UnableToAwardZarnelPoints{"ERROR_CRM_ZARNEL_POINTS"};
  static constexpr CataloguedError GetMissionsFailed{"ERROR_GET_MISSIONS_FAILED"};
  // Differs from the next entry by one letter in both the name and the key. They are separate
  // errors with separate texts, and a mix-up compiles without complaint.
  static constexpr CataloguedError UnableToCollectReward{"ERROR_COLLECT_REWARD_FAILED"};
  static constexpr CataloguedError UnableToCollectRewards{"ERROR_COLLECT_REWARDS_FAILED"};
  static constexpr CataloguedError UnableToCollectWin{"ERROR_COLLECT_WIN_FAILED"};
  static constexpr CataloguedError NoAdsAvailable{"ERROR_ADS_NOT_AVAILABLE"};
  static constexpr CataloguedError UpdateSeasonFailed{"ERROR_UPDATE_SEASON_FAILED"};
  static constexpr CataloguedError LostConnectionWhileShowingAnAd{"ERROR_ADS_LOST_CONNECTION"};
};

}  // namespace qs::errors
