/*
 * Steers the client by asking the scene what can be tapped or read, letting the hand act, and
 * waiting until the screen shows the effect. No place or state of play is remembered: questions
 * about the lobby, the bet or a popup look at the scene again. EnterLobby, ReturnToLobby and
 * ReturnToGame share ReturnTo, which taps what FindWayOn names until their condition holds.
 * LeaveScreen goes its own way and alternates the back button with FindExit. The time limits count
 * the engine's time.
 */
#include "sandbox/walk/guest.h"

#include <algorithm>
#include <cctype>
#include <set>

#include "base/text.h"
#include "client/features/shop/items/base_shop_list_item_properties.h"
#include "engine/engine.h"
#include "engine/graphics/draw_list.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/testing/reach.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "engine/waits.h"
#include "sandbox/backend/games.h"
#include "sandbox/walk/hand.h"

namespace qs::sandbox {
namespace {

constexpr double kSecondsBetweenLooks = 0.25;
constexpr double kSecondsOfARound = 4;
constexpr double kSecondsBetweenPopups = 1;
// How long the lobby has to stay uncovered before EnterLobby and LeaveScreen take it for reached.
constexpr double kSecondsUntilPopup = 4;
constexpr double kSecondsToExpand = 1;
constexpr double kSecondsToHold = 1.5;
constexpr float kDragShare = 0.5f;  // of the screen's width

constexpr const char* kStrip = "GameTilesContainer/_scrollRect";
constexpr const char* kShopButton = "TopBarView/ShopButtons";
constexpr const char* kSpinButton = "SpinButtonView/BottomBarButton";  // its visible face
constexpr const char* kWheelButton = "DailySupremeSpinWheelSubview/_spinButton";

// What follows a purchase. These come before the ways out, because some screens can be left without the prize.
constexpr const char* kPrizes[] = {
    "GoldenCases_InfoPopup/Panel/Close",  // covers the board at the first visit
    "GoldenCases_ResumptionView/Panel/Ok",
    "Board/Case3/Lid",
    "Cover/Claim",
    "ZW_PaymentResumptionPopup/Panel/Ok",
    "ZW_ShopPopup/Bought/Panel/Ok",
    "ZW_SpinView/Content/Wheel/Spin",
    "ZW_SpinView/Panel/Claim",
    "SmashButton",
    "PiggyBankPurchaseCompletePopup/ClaimButton",
    "DealBoosterMainView/_claimButton",
    "Choice/Open",
    "Collecting/Collect",
};
// FindFirst takes the first entry that can be tapped, so the order is a priority. The wheel button
// is among them because a wheel that is due has to be spun before its screen can be left.
constexpr const char* kExits[] = {
    "_claimButton",
    "_closeButton",
    "_closeButtons",
    kWheelButton,
    "DailySupremeSpinWheelPurchaseSubView/_continueButton",
    "DailySupremeSpinCollectView/_collectButton",
    "LeaderboardEndView/_collectWin",
    "DailySupremeSpinOrbCollectView/_collectButton",
    "RewardPacksRevealShowcaseView/_openButton",
    "RewardPacksRevealShowcaseView/_closeButton",
    "DailySupremeSpinView/_closeButton",
    "GoldenCaseView/Close",
    "DealBoosterMainView/Close",
    "Popup_MultiTargetCrm/_imageButton",  // collects a gift that cannot be closed
};

// Null if there is none, or several.
const GameObject* FindOrNull(const Scene& scene, const Part& part) {
  try {
    return &FindPart(scene, part);
  } catch (const StageException&) {
    return nullptr;
  }
}

// Skips whatever is not a digit, so "1,234" gives 1234, but "7.99" gives 799 and two numbers in
// one text run together. Ask for a part that shows a single whole number.
std::int64_t NumberIn(const std::string& words) {
  std::int64_t number = 0;
  for (const char each : words) {
    if (std::isdigit(static_cast<unsigned char>(each))) number = 10 * number + (each - '0');
  }
  return number;
}

std::string BackgroundOf(const Game& game) { return game.Name + "/_bgButton"; }

}  // namespace

Guest::Guest(Engine& engine) : _engine(engine), _hand(Make<Hand>(engine)) {}

std::string Guest::Read(const Part& part) const {
  const GameObject* object = FindOrNull(_engine.GetScene(), part);
  std::vector<std::string> words;
  if (!object) return {};
  // Goes through what is drawn, not through the text components, so that words the player cannot
  // see are left out. They are joined in drawing order, and ReadNumber depends on that order if a
  // number is split over several texts.
  for (const DrawPass& pass : ListDrawing(_engine.GetScene())) {
    for (const DrawItem& item : pass.Items) {
      if (!item.Source || !item.Source->Owner().IsBelow(*object)) continue;
      for (const TextRun& each : item.Text) {
        if (each.Tint.A > 0) words.push_back(each.Letters);
      }
    }
  }
  return Join(words, " ");
}

std::int64_t Guest::ReadNumber(const Part& part) const { return NumberIn(Read(part)); }

// Asks before it waits, so a condition that already holds costs no delay. The condition is taken
// by value because it has to outlive the pauses; what it captures by reference must live in a
// caller that awaits this task.
Task<> Guest::WaitUntil(std::function<bool()> condition, std::string what, Part::Place asked) {
  const double start = _engine.Time().SinceStart;
  while (!condition()) {
    if (_engine.Time().SinceStart - start > Hand::kPatience) throw StageException("It did not happen: " + what, asked);
    co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenLooks));
  }
}

Task<> Guest::WaitForCoins() {
  std::int64_t coins = 0;
  double since = _engine.Time().SinceStart;
  while (_engine.Time().SinceStart - since < kSecondsOfARound) {
    co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenLooks));
    if (std::exchange(coins, Coins()) != coins) since = _engine.Time().SinceStart;
  }
}

// A popup that keeps the strip from being dragged makes this false, even with the lobby still
// behind it. The ways back rely on that to notice popups.
bool Guest::IsInLobby() const { return _hand->CanDrag(kStrip); }

Task<> Guest::EnterLobby(std::function<bool()> isDistracted) {
  const auto isThere = [&] { return IsInLobby() || isDistracted(); };
  co_await ReturnTo(isThere);
  // Popups can open one after the other, so each return to the lobby starts the count again. A
  // wanted popup ends the wait at once and stays open for the caller.
  for (double since = _engine.Time().SinceStart; _engine.Time().SinceStart - since < kSecondsUntilPopup;) {
    co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenLooks));
    if (isDistracted()) co_return;
    if (IsInLobby()) continue;
    co_await ReturnTo(isThere);
    since = _engine.Time().SinceStart;
  }
}

Task<> Guest::FindTile(Game game) {
  co_await ReturnToLobby();  // a popup with rewards may have opened since
  const auto& strip = *FindPart(_engine.GetScene(), kStrip).Get<ScrollView>();
  // Back to the start first, and then to the end, which can be far.
  const float drag = kDragShare * Platform::Get<IScreen>().Size().X;
  // A positive step moves the finger to the right, which brings the start of the strip closer. If
  // the strip is already there, the search heads for the end straight away.
  float step = strip.NormalizedPosition().X > 0 ? drag : -drag;
  for (int turns = 0;;) {
    const float before = strip.NormalizedPosition().X;
    const bool isInReach = _hand->CanTap(BackgroundOf(game));
    if (!isInReach) co_await _hand->Drag(kStrip, {step, 0});
    co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenLooks));
    // An unchanged position means one of two things: the tile was in reach and the strip rests, or
    // a drag had no effect because the strip is at an end. While it still moves, the tile is
    // looked for again.
    if (strip.NormalizedPosition().X != before) continue;  // it may glide past the tile
    if (isInReach) co_return;
    // On a screen 1000 pixels wide the drags are 500 pixels up to the first end, 250 to the second
    // and 125 back to the first. Reaching an end for the third time gives up.
    if (++turns > 2) throw StageException("The strip has no tile for " + game.Name, Part::Place::current());
    step = -step / 2;  // this end of the strip is reached; smaller steps miss fewer tiles
  }
}

Task<> Guest::ExpandTile(Game game) {
  co_await FindTile(game);
  co_await _hand->Tap(BackgroundOf(game));
  co_await WaitUntil([this] { return _hand->CanTap("ExpandedGameTileView/_playButton"); }, "the tile expands");
  co_await Delay(TimeSpan::FromSeconds(kSecondsToExpand));
}

Task<> Guest::OpenGame(Game game) {
  co_await ExpandTile(game);
  co_await OpenExpandedGame();
}

Task<> Guest::OpenExpandedGame() {
  co_await _hand->Tap("ExpandedGameTileView/_playButton");
  // An expanded tile that blocks the strip but not the shop button would already satisfy IsInGame.
  // Waiting for the button to disappear first keeps ReturnToGame from ending before the game has
  // loaded.
  co_await WaitUntil([this] { return !_hand->CanTap(kShopButton); }, "a loading screen covers the lobby");
  co_await ReturnToGame();  // a popup may open before the game can be played
}

// The shop button is in the top bar of both the lobby and a game, so the strip has to tell them
// apart.
bool Guest::IsInGame() const { return _hand->CanTap(kShopButton) && !IsInLobby(); }

// A bet that can be read means that the client draws the bar. Otherwise the game draws its own,
// and the methods below turn to its parts. This is asked anew for each action, because it depends
// on the game that is open.
bool Guest::HasBottomBar() const { return !Read("BetView/_betValue").empty(); }

// The pixels of a game cannot be read, but its parts say what they show.
std::int64_t Guest::ReadInBar(const char* ofClient, const char* ofGame) const {
  if (HasBottomBar()) return ReadNumber(ofClient);
  const GameObject* part = FindOrNull(_engine.GetScene(), std::string("TolvarNativeView/") + ofGame);
  return part ? NumberIn(part->GetInChildren<Text>(Search::All)->GetText()) : 0;
}

Task<> Guest::TapInGame(const std::string& button) { return _hand->Tap("TolvarNativeView/" + button); }

Task<> Guest::RaiseBet() { return HasBottomBar() ? _hand->Tap("BetView/_increaseBet") : TapInGame("BetUp"); }
Task<> Guest::Spin() { return HasBottomBar() ? _hand->Tap(kSpinButton) : TapInGame("Spin"); }
// With the client's bar, a long press starts the spins and a short tap stops them. In a game with
// its own bar both use the same button, so the caller has to keep the two calls in turn.
Task<> Guest::StartAutoSpin() { return HasBottomBar() ? _hand->Hold(kSpinButton, kSecondsToHold) : TapInGame("Auto"); }
Task<> Guest::StopAutoSpin() { return HasBottomBar() ? _hand->Tap(kSpinButton) : TapInGame("Auto"); }

// The back button does nothing while the game celebrates something, and a popup can open over the game.
Task<> Guest::GoHome() {
  // Tries once a second for up to 60 seconds. A press that the game ignores is simply repeated,
  // and if neither the game nor a way on can be tapped, it just looks again later.
  for (const double start = _engine.Time().SinceStart; !IsInLobby();) {
    if (_engine.Time().SinceStart - start > 2 * Hand::kPatience)
      throw StageException("No way leads home from the game", Part::Place::current());
    if (IsInGame())
      co_await (HasBottomBar() ? _hand->PressBack() : TapInGame("Home"));
    else if (const char* way = FindWayOn())
      co_await _hand->Tap(way);
    co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenPopups));
  }
}

bool Guest::IsAtDailyWheel() const { return _hand->CanTap(kWheelButton); }

Task<> Guest::SpinDailyWheel() {
  co_await _hand->Tap(kWheelButton);
  co_await WaitUntil([this] { return FindWayOn() != nullptr; }, "the wheel lands");
}

Task<> Guest::OpenShop() {
  co_await _hand->Tap(kShopButton);
  co_await WaitUntil([this] { return FindOffer() != nullptr; }, "the shop offers something");
}

Button* Guest::FindOffer(const std::string& price) const {
  for (auto* each : _engine.GetScene().FindAll<shop::BaseShopListItemProperties>()) {
    // The price has to equal the text of the offer exactly, currency sign included. An empty price
    // accepts any offer.
    if (!price.empty() && each->CurrencyAmountText->GetText() != price) continue;
    Button* button = each->PurchaseButtons[0].Get();
    if (_hand->CanTap(*button)) return button;
  }
  return nullptr;
}

Task<> Guest::BuyCoins(std::string price) {
  co_await WaitUntil([&] { return FindOffer(price) != nullptr; }, "the shop has an offer for " + price);
  co_await _hand->Tap(*FindOffer(price));
  // A way on alone proves little, since the shop may have a close button of its own. That no offer
  // can be tapped any more shows that something covers them.
  co_await WaitUntil([this] { return FindWayOn() && !FindOffer(); }, "a popup confirms the purchase");
}

Task<> Guest::OpenOrbs() {
  co_await _hand->Tap("UncollectedOrbsTopBarView/_button");
  co_await WaitUntil([this] { return _hand->CanTap("UncollectedOrbsView/_collectButton"); }, "the orbs are listed");
}

Task<> Guest::OpenOrb() {
  co_await _hand->Tap("UncollectedOrbsView/_collectButton");
  co_await _hand->Tap("RewardPacksRevealShowcaseView/_openButton");
  co_await WaitUntil([this] { return _hand->CanTap("RewardPacksRevealShowcaseView/_closeButton"); }, "the orb opens");
}

// To search the scene for each of them would take longer than some frames.
const char* Guest::FindFirst(std::span<const char* const> buttons) const {
  // Collects the names of active objects and the types of their components in one pass. A path
  // such as "GoldenCaseView/Close" then costs a search of its own only if something called
  // GoldenCaseView is there.
  std::set<std::string> names;
  for (const auto& root : _engine.GetScene().Roots()) {
    root->Visit(Search::Active, [&](const GameObject& each) {
      names.insert(each.Name());
      for (const auto& component : each.Components()) names.emplace(component->GetComponentType().Name());
    });
  }
  const auto canTap = [&](const std::string& each) {
    // Only the part before the first slash is compared, and as a plain name. An entry with an
    // index there, like "View[0]/Close", would not match the name View and would be passed over.
    const std::size_t slash = each.find('/');
    // Without a slash, it can also be a member of a view.
    return (slash == each.npos || names.contains(each.substr(0, slash))) && _hand->CanTap(each);
  };
  const auto found = std::ranges::find_if(buttons, canTap);
  return found == buttons.end() ? nullptr : *found;
}

const char* Guest::FindPrize() const { return FindFirst(kPrizes); }

const char* Guest::FindWayOn() const {
  const char* prize = FindPrize();
  return prize ? prize : FindFirst(kExits);
}

Task<> Guest::ReturnToLobby() {
  // The lambda moves into ReturnTo's own parameter, so it lasts as long as that task although this
  // method returns at once.
  return ReturnTo([this] { return IsInLobby(); });
}
Task<> Guest::ReturnToGame() {
  return ReturnTo([this] { return IsInGame(); });
}

Task<> Guest::LeaveScreen() {
  const auto now = [this] { return _engine.Time().SinceStart; };
  const double start = now();
  bool usesBack = false;
  // Ends once the lobby has stayed free for 4 seconds since the last press. A popup in that time
  // is dismissed like any other screen and starts the count again.
  for (double since = start; now() - since < kSecondsUntilPopup;) {
    if (IsInLobby()) {
      co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenLooks));
      continue;
    }
    if (now() - start > 2 * Hand::kPatience)
      throw StageException("No way leads back to the lobby", Part::Place::current());
    // Starts with the back button and then takes turns with an exit, so that a screen which
    // ignores one of them is left by the other. Without an exit in sight it stays with the back
    // button.
    usesBack = !usesBack;
    GameObject* const exit = FindExit(_engine.GetScene());
    // The exit is an object and not a path, so its point is tapped directly, without the wait for
    // it to stand still.
    co_await (usesBack || !exit ? _hand->PressBack() : _hand->TapAt(Reach::ForTap(*exit).Point));
    co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenPopups));
    since = now();
  }
}

Task<> Guest::ReturnTo(std::function<bool()> isThere) {
  while (!isThere()) {
    // The patience applies to each screen anew, not to the whole way, so a long row of popups does
    // not run out of time.
    co_await WaitUntil([&] { return isThere() || FindWayOn(); }, "a way leads back");
    // Arriving goes before tapping: the place itself may have a button that matches the list, and
    // tapping it would lead away again.
    if (isThere()) co_return;
    if (const char* way = FindWayOn()) co_await _hand->Tap(way);
    // Gives the popup time to close, or its button could be found and tapped a second time.
    co_await Delay(TimeSpan::FromSeconds(kSecondsBetweenPopups));
  }
}

}  // namespace qs::sandbox
