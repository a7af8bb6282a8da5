/*
 * Defines shared labels for grouping debug commands, as views of string literals that last for the
 * whole program. They fit the Group field of CommandNotes, which AddRunner does not copy to the
 * runner. DebugCommandFinder titles its groups with class names instead, so changing a label here
 * does not move a command to another group on the console.
 */
#pragma once

#include <string_view>

// Common command groups. A feature may also define its own.
namespace qs::debug::groups {

// Being inline, each constant is one object shared by all source files that include this header,
// and constexpr lets it be used in constant expressions.
inline constexpr std::string_view kUser = "User";
inline constexpr std::string_view kCrms = "Crms";
inline constexpr std::string_view kFacebook = "Facebook";
inline constexpr std::string_view kGame = "Game";
inline constexpr std::string_view kNotifications = "Notifications";
// Begins with the text of kGame, so code that matches labels must compare whole strings and not
// prefixes.
inline constexpr std::string_view kGameSimulation = "GameSimulation";
inline constexpr std::string_view kPayments = "Payments";
inline constexpr std::string_view kSettings = "Settings";
inline constexpr std::string_view kNewRelic = "NewRelic";
inline constexpr std::string_view kConsole = "Console";
inline constexpr std::string_view kStateMachine = "StateMachine";
inline constexpr std::string_view kLoyalty = "Loyalty";
inline constexpr std::string_view kSeasons = "Seasons";
inline constexpr std::string_view kUiState = "UiState";
inline constexpr std::string_view kScreen = "Screen";
inline constexpr std::string_view kIntercom = "Intercom";
inline constexpr std::string_view kMessaging = "Messaging";
inline constexpr std::string_view kLocalNotifications = "LocalNotifications";
// The text has a space that the constant's name does not show, so use the constant instead of
// typing the label from its name.
inline constexpr std::string_view kAppHealth = "App Health";
inline constexpr std::string_view kSymbolsFrequency = "Symbols Frequency";
inline constexpr std::string_view kLiveOps = "LiveOps";
inline constexpr std::string_view kAds = "Ads";
inline constexpr std::string_view kRewardPack = "RewardPack";
inline constexpr std::string_view kZarnelStrikes = "ZarnelStrikes";
// The text has a capital B. A case-sensitive comparison with "Leaderboard" would fail.
inline constexpr std::string_view kLeaderboard = "LeaderBoard";
inline constexpr std::string_view kPiggyBank = "PiggyBank";
inline constexpr std::string_view kSocial = "Social";
inline constexpr std::string_view kStarscapes = "Starscapes";
inline constexpr std::string_view kMustDropJackpots = "MustDropJackpots";
inline constexpr std::string_view kCharms = "Charms";
inline constexpr std::string_view kFeatureSkins = "FeatureSkins";
inline constexpr std::string_view kCrashGame = "CrashGame";
inline constexpr std::string_view kTutorial = "Tutorial";
// Also has a space, unlike joined labels such as "RemoteConfig".
inline constexpr std::string_view kDeepLinks = "Deep Links";
inline constexpr std::string_view kRemoteConfig = "RemoteConfig";
inline constexpr std::string_view kCollectables = "Collectables";
inline constexpr std::string_view kGoldenCases = "GoldenCases";
inline constexpr std::string_view kAssetBundles = "AssetBundles";
inline constexpr std::string_view kPetMeta = "PetMeta";
inline constexpr std::string_view kWebSocket = "WebSocket";
inline constexpr std::string_view kTimeManager = "TimeManager";
inline constexpr std::string_view kAlarmScheduler = "AlarmScheduler";
inline constexpr std::string_view kFtueNextGen = "FtueNextGen";
inline constexpr std::string_view kTestDebug = "TestDebug";
inline constexpr std::string_view kJackpotTower = "JackpotTower";
inline constexpr std::string_view kDialADeal = "DialADeal";
// A new label needs only its own line, as nothing in this header lists or counts them.
inline constexpr std::string_view kBonuses = "Bonuses";

}  // namespace qs::debug::groups
