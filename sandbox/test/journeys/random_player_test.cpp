#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <map>
#include <optional>
#include <regex>
#include <set>
#include <vector>

#include "base/format.h"
#include "base/random_number_generator.h"
#include "base/text.h"
#include "base/thread_pool.h"
#include "client/core/account/current_user_info_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/managed_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/device/seeded_random.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/graphic.h"
#include "engine/input/input_system.h"
#include "engine/input/pointer_handlers.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit_test.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/out_of_coins.h"
#include "sandbox/backend/payments.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/test/journeys/bad_network.h"
#include "sandbox/test/journeys/counter_watch.h"
#include "sandbox/test/journeys/journey.h"
#include "sandbox/test/journeys/secret_watch.h"

namespace qs::sandbox {
namespace {

using Outcome = PlayStore::Outcome;

constexpr int kUsualSteps = 100;
constexpr int kStepsBetweenChecks = 150;
constexpr double kLongestBlock = 60;  // seconds of game time

struct Run {
  int Seed;
  int Steps;
  friend std::ostream& operator<<(std::ostream& out, const Run& run) {
    return out << "QS_SEED=" << run.Seed << " QS_STEPS=" << run.Steps;
  }
};

int ReadVariable(const char* name, int otherwise) {
  const char* text = std::getenv(name);
  return text ? std::atoi(text) : otherwise;
}

std::vector<Run> ListRuns() {
  const int steps = ReadVariable("QS_STEPS", kUsualSteps);
  if (const int seed = ReadVariable("QS_SEED", 0)) return {{seed, steps}};
  return {{1, steps}, {2, steps}, {3, steps}};
}

// Plays at random, while the world misbehaves. It finds what it can tap in the scene, so it also plays features that
// are added later. QS_SEED and QS_STEPS choose one run, which is then the same each time.
class RandomPlayer : public Journey, public testing::WithParamInterface<Run> {
 protected:
  RandomPlayer() {
    _stage.Config["debugConsoleEnabled"] = "false";  // its commands delete the player's data, among others
    RandomNumberGenerator::Seed(GetParam().Seed);
    _stage.Engine().Get<InputSystem>().AllowSecondTaps(false);
    _secrets->FollowLog();
    _counters->AllowLateSpending();  // a popup that stays open may keep the counters from following
    GetBackend().Intercept([this](const auto& request, const auto& serve) { return _network.Carry(request, serve); });
    _stage.Engine().At(Moment::End) += [this] { NoteOpenViews(); };
    _stage.Engine().At(Moment::Destroy) += [this] { JudgeErrors(); };
    GetStore().NextId = [this] { return std::to_string(++_purchases); };
    GetStore().Pay = [this] { return Pay(); };
    for (const auto& each : std::filesystem::directory_iterator("sandbox/backend/pushes")) {
      _pushes.push_back("pushes/" + each.path().filename().string());
    }
    std::ranges::sort(_pushes);
  }

  // One line, so that a script can find the views that many runs never opened.
  void TearDown() override {
    std::cout << "Never opened:";
    for (const views::CataloguedView* each : views::ViewDefinitions::All()) {
      const std::string& name = (*each)->LandscapeAssetPath;
      if (_opened.insert(name).second) std::cout << ' ' << name;
    }
    std::cout << std::endl;
  }

  void Play() {
    if (GetParam().Seed % 2 == 0) GetFeature<DailyWheel>().EndWait();
    if (GetParam().Seed % 3 == 0) BeginWithFewCoins();
    if (GetParam().Seed % 5 == 0) GetFeature<Collectables>().EndSeasonIn(300);
    if (GetParam().Seed % 7 == 1) GetFeature<Tutorials>().OfferFirstTimeExperience();
    if (GetParam().Seed % 7 == 3) GetFeature<Tutorials>().OfferOlderTutorials();
    Start();
    for (_step = 1; _step <= GetParam().Steps && !HasFailure(); ++_step) {
      TakeStep();
      ThreadPool::WaitUntilIdle();  // for what began between two frames
      ReadTexts();
      NotePayers();
      ForgetTheRecords();
      EXPECT_EQ(GetBackend().Unanswered(), "");
      if (_step % kStepsBetweenChecks == 0 || _step == GetParam().Steps) CheckBalances();
    }
  }

 private:
  // For the help that a player gets who cannot pay a spin.
  void BeginWithFewCoins() {
    ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 5'000));
    GetFeature<OutOfCoins>().OfferWheel();
  }

  void Note(const std::string& text) { std::cout << _step << ' ' << text << std::endl; }
  bool Chance(float share) { return _random.Real(0, 1) < share; }
  double Now() { return _stage.Engine().Time().RealSinceStart; }

  void NoteOpenViews() {
    for (const auto& layer : _stage.Get<app::MainScene>().Layers) {
      for (const auto& each : layer->LayerTransform->Children()) {
        const auto* view = each->Get<views::ManagedView>();
        const auto definition = view ? view->ViewDef() : nullptr;
        if (each->IsActive()) _opened.insert(definition ? definition->LandscapeAssetPath : each->Name());
      }
    }
  }

  // A key without a translation or a place without its value, such as "SHOP:BUY" or "{0} coins".
  void ReadTexts() {
    static const std::regex kUnfinished(R"(\{\d|\b[A-Z][A-Z0-9]+[:_][A-Z])");
    for (const Text* each : _stage.Engine().GetScene().FindAll<Text>()) {
      if (!each->IsLive() || !_read.insert(each->GetText()).second) continue;
      if (!std::regex_search(each->GetText(), kUnfinished)) continue;
      ADD_FAILURE() << "In step " << _step << ": " << PathOf(each->Owner()) << " shows \"" << each->GetText() << '"';
    }
  }

  void ForgetTheRecords() {
    _secrets->LearnFrom(_stage.Backend().TakeSent());
    _stage.PushServer().ForgetTexts();
  }

  void JudgeErrors() {
    for (const std::string& each : _stage.TakeErrors()) {
      if (_network.Explains(each)) continue;
      ADD_FAILURE() << "In step " << _step << ": " << each << "\nThe network's failures:\n"
                    << _network.RecentFailures();
    }
  }

  void TakeStep() {
    if (IPhoneQuestion* asked = GetPhone().Asked(); asked && Chance(0.7f)) return Answer(*asked);
    if (!_stage.Platform().Device->OpenedUrls.empty() && Chance(0.7f)) return ComeBackFromBrowser();
    if (_stage.Keyboard().IsVisible()) return Type();
    const float what = _random.Real(0, 100);
    if (what < 10) return TapSomethingDrawn();
    if (what < 60) return TapSomething();
    if (what < 67) return DragSomething();
    if (what < 70) return Scroll();
    if (what < 75) return PressBack();
    if (what < 77) return SeekSignIn();
    if (what < 80) return SeekCards();
    if (what < 88) return Wait();
    Disturb();
  }

  // What the player does.

  // Some games draw their buttons themselves, on a surface that takes all touches.
  void TapSomethingDrawn() {
    const auto drawn = _stage.Engine().GetScene().FindAll<Graphic>();
    if (drawn.empty()) return Wait();
    const GameObject& part = drawn[_random.Integer(0, static_cast<int>(drawn.size()))]->Owner();
    const Vector2 point = CentreOf(part);
    GameObject* hit = FindUnderPointer(_stage.Engine().GetScene(), point).Object;
    if (!FindHandler<IPointerClickHandler>(hit) && !FindHandler<IPointerDownHandler>(hit)) return TapSomething();
    NoteBlock(false);
    TapAt(point, PathOf(*hit) + " at " + PathOf(part));
  }

  void TapSomething() {
    GameObject* part = _lastTapped.Get();
    if (!part || !Chance(0.2f) || !IsReachable(*part)) part = ChoosePart();
    if (!part) return Wait();
    NoteBlock(false);
    _lastTapped = part;
    ++_taps[KindOf(*part)];
    TapAt(Reach::ForTap(*part).Point, PathOf(*part));
    if (Chance(0.5f)) _stage.Wait(_random.Real(0, 2));
  }

  // Some taps are so quick that both halves arrive in one frame, and some are double taps.
  void TapAt(Vector2 place, const std::string& name) {
    const bool isQuick = Chance(0.2f), isDouble = Chance(0.1f);
    Note(std::string("taps ") + (isQuick ? "quickly " : "") + (isDouble ? "twice " : "") + name);
    for (int left = isDouble ? 2 : 1; left > 0; --left) {
      isQuick ? TapWithinAFrame(place) : _stage.TapAt(place);
      _stage.Wait(left > 1 ? _random.Real(0, 0.2f) : 0);
    }
    if (isQuick) _stage.Step(2);
  }

  void DragSomething() {
    GameObject* part = ChoosePart();
    if (!part) return Wait();
    const Vector2 from = Reach::ForTap(*part).Point;
    const Vector2 by(_random.Real(-900, 900), _random.Real(-600, 600));
    Note("drags " + PathOf(*part) + Format(" by {0:N0}, {1:N0}", by.X, by.Y));
    auto& input = _stage.Engine().Get<InputSystem>();
    input.PressPointer(0, from);
    for (const float share : {0.0f, 0.2f, 0.4f, 0.6f, 0.8f, 1.0f}) {
      input.MovePointer(0, from + by * share);
      _stage.Step();
    }
    if (Chance(0.1f)) {
      input.CancelPointer(0);
    } else {
      input.ReleasePointer(0, from + by);
    }
    _stage.Step();
  }

  // A single drag shows little more of a long list.
  void Scroll() {
    auto lists = _stage.Engine().GetScene().FindAll<ScrollView>();
    std::erase_if(lists, [](ScrollView* each) { return !Reach::ForDrag(each->Owner()); });
    if (lists.empty()) return Wait();
    ScrollView& list = *lists[_random.Integer(0, static_cast<int>(lists.size()))];
    const float by = _random.Real(-900, 900);
    Note("scrolls " + PathOf(list.Owner()) + Format(" by {0:N0}", by));
    const Handle<ScrollView> held = &list;
    for (int left = _random.Integer(1, 12); left > 0 && held && Reach::ForDrag(held->Owner()); --left) {
      _stage.Drag(*held, held->Horizontal ? Vector2(by, 0) : Vector2(0, by));
    }
  }

  // By chance alone, the player would hardly ever get to the networks' accounts.
  void SeekSignIn() {
    for (const char* each : {"ProfileButton", Chance(0.5f) ? "_googleConnectButton" : "_facebookConnectButton"}) {
      if (!CanTap(each)) continue;
      Note(std::string("seeks a sign-in and taps ") + each);
      _stage.Tap(each);
      _stage.Wait(1);
    }
  }

  // Their screens open one after another only while the player has boxes, wildcards or complete sets.
  void SeekCards() {
    GiveCards();
    if (!CanTap("CollectablesButton") || !IsReachable(_stage.Find("CollectablesButton"))) return;
    Note("seeks the cards");
    _stage.Tap("CollectablesButton");
    _stage.Wait(5);
  }

  void GiveCards() {
    auto& cards = GetFeature<Collectables>();
    const int count = _random.Integer(1, 9);
    switch (_random.Integer(0, 5)) {
      case 0:
        Note(Format("wins {0} boxes of cards", count));
        return cards.AddBoxes(_random.Integer(1, 3), count);
      case 1:
        Note("wins a wildcard");
        return cards.AddWildcard(count);
      case 2:
        Note("wins trade points");
        return cards.AddTradePoints(5 * count);
      case 3:
        Note("wins the last cards of the set");
        return cards.CompleteCurrentSet();
      case 4:
        Note("wins the last letters");
        return cards.CompleteSet(Collectables::kJackpotSet);
    }
  }

  void PressBack() {
    Note("presses back");
    _stage.PressBack();
  }

  void Type() {
    static constexpr const char* kTexts[] = {"", "7", "a b", "Grüße 🎰", "me@example.com", "99999999999999999999"};
    const std::string text = kTexts[_random.Integer(0, std::size(kTexts))];
    Note("types \"" + text + '"');
    _stage.Keyboard().SetText(text);
    _stage.Step();
    if (!_stage.Keyboard().IsVisible()) return;
    if (Chance(0.8f)) {
      _stage.Keyboard().Submit();
    } else {
      _stage.Keyboard().Cancel();
    }
    _stage.Step();
  }

  void Wait() {
    const float seconds = Chance(0.8f) ? _random.Real(0, 2) : _random.Real(2, 15);
    Note(Format("waits {0:F2} seconds", seconds));
    _stage.Wait(seconds);
  }

  // The phone covers the client, which is paused meanwhile.
  void Answer(IPhoneQuestion& asked) {
    const auto answers = asked.Answers();
    const int index = _random.Integer(0, static_cast<int>(answers.size()));
    Note("is asked \"" + asked.Question() + "\" and answers: " + answers[index]);
    _stage.Engine().Pause(true);
    asked.Answer(index);
    _stage.Engine().Pause(false);
  }

  Outcome Pay() {
    if (Chance(0.6f)) return Outcome::Buy;
    constexpr std::pair<Outcome, const char*> kSurprises[] = {
        {Outcome::Late, "late"}, {Outcome::Twice, "twice"}, {Outcome::Corrected, "after a failure"}};
    const auto& [outcome, how] = kSurprises[_random.Integer(0, std::size(kSurprises))];
    Note(std::string("has a payment that is reported ") + how);
    return outcome;
  }

  // The browser covers the client too. In the web store's checkout, the player may pay.
  void ComeBackFromBrowser() {
    std::vector<std::string>& pages = _stage.Platform().Device->OpenedUrls;
    const bool hasPaid = pages.back().find("/webstore/checkout") != std::string::npos && Chance(0.5f);
    Note(std::string("comes back from the browser") + (hasPaid ? " and has paid there" : ""));
    _stage.Engine().Pause(true);
    if (hasPaid) GetFeature<WebStore>().Sell();
    pages.clear();
    _stage.Engine().Pause(false);
  }

  // What happens to the player.

  void Disturb() {
    PushScript& push = _stage.PushServer();
    switch (_random.Integer(0, 22)) {
      case 0:
      case 1:
      case 2:
        return ChangeNetwork();
      case 3:
        Note("loses the push channel");
        return push.End(Chance(0.5f) ? Parting::Drop : Parting::Close);
      case 4:
        Note("hears no more from the push channel");
        _network.NoteFailure("exceeded the timeout", "the push channel");
        return push.Stall();
      case 5: {
        const bool isOpen = Chance(0.5f);
        Note(isOpen ? "can open a push channel" : "cannot open a push channel");
        return push.SetOpening(isOpen         ? PushScript::Opening::Accept
                               : Chance(0.5f) ? PushScript::Opening::Refuse
                                              : PushScript::Opening::Stall);
      }
      case 6: {
        const int seconds = Chance(0.8f) ? _random.Integer(1, 120) : _random.Integer(600, 10'000);
        Note(Format("is away for {0} seconds", seconds));
        return StayInBackground(seconds);
      }
      case 7:
        if (!Chance(0.3f)) return;
        Note("restarts");
        return _stage.Restart();
      case 8:
        return ChangeScreen();
      case 9:
        Note("receives the pending payments");
        return GetStore().ReceivePendingPayments();
      case 10:
        Note("runs short of memory");
        return _stage.Engine().ReportLowMemory();
      case 11:
        Note("is away for a day");
        return StayInBackground(static_cast<int>(Bonuses::kSecondsOfADay));
      case 12:
        Note("is given a bonus");
        return AnnounceFile("pushes/manual_bonus.json");
      case 13:
        Note("buys in the web store");
        return GetFeature<WebStore>().Sell();
      case 14:
        Note("completes objectives of missions");
        return GetFeature<Missions>().Advance({{"total_spins", 20}, {"win_amount", 500'000}, {"total_big_wins", 3}});
      case 15:
      case 16:
        return ChangePurchases();
      default: {
        const std::string& name = _pushes[_random.Integer(0, static_cast<int>(_pushes.size()))];
        Note("is sent " + name);
        return AnnounceFile(name);
      }
    }
  }

  // What the phone's store does by itself.
  void ChangePurchases() {
    PlayStore& store = GetStore();
    const JsonObject& purchases = store.Unconsumed();
    if (!purchases.empty() && Chance(0.5f)) {
      const std::string& key = purchases.nth(_random.Integer(0, static_cast<int>(purchases.size())))->first;
      Note("no longer has " + purchases.at(key)["productIds"].ToString() + ", which is paid back or was never paid");
      return store.Withdraw(key);
    }
    // What the client did not begin belongs to whoever is signed in, so not while that changes.
    const std::string account = _stage.Get<account::ICurrentUserInfoModel>().GameAccountId();
    if (GetPlayer().Get("game_account_id") != account) return;
    constexpr const char* kProducts[] = {"com.quellstar.coins.100k", "com.quellstar.gems.50", Payments::kFormerProduct};
    const char* product = kProducts[_random.Integer(0, std::size(kProducts))];
    if (Chance(0.3f)) {
      Note(std::string("has bought on another device: ") + product);
      store.BuyElsewhere(product);
    } else if (Chance(0.5f)) {
      Note(std::string("redeems a code for ") + product);
      store.Redeem(product);
    }
    Note("is told again of all purchases");
    store.ReportAgain();
  }

  void ChangeNetwork() {
    const float badness = _network.IsBad() ? 0 : Chance(0.2f) ? 1 : _random.Real(0, 0.5f);
    Note(Format("has a network that is bad in {0:P0} of the cases", badness));
    _network.SetBadness(badness);
  }

  void ChangeScreen() {
    if (Chance(0.5f)) {
      const int shortSide = _random.Integer(600, 1500);
      const int longSide = static_cast<int>(static_cast<float>(shortSide) * _random.Real(1.3f, 2.2f));
      Note(Format("sees a screen of {0} by {1}", longSide, shortSide));
      const bool isUpright = IsPortrait(_stage.Screen().Orientation());
      _stage.Screen().Resize(isUpright ? shortSide : longSide, isUpright ? longSide : shortSide);
    } else {
      constexpr ScreenOrientation kTurns[] = {ScreenOrientation::Portrait, ScreenOrientation::PortraitUpsideDown,
                                              ScreenOrientation::LandscapeLeft, ScreenOrientation::LandscapeRight};
      const int turn = _random.Integer(0, std::size(kTurns));
      Note(Format("turns the device to {0}", turn));
      _stage.Screen().TurnDevice(kTurns[turn]);
    }
  }

  // What can be tapped.

  // One of the parts that a tap reaches, often one of a kind that was tapped rarely. Null if there is none.
  GameObject* ChoosePart() {
    std::vector<GameObject*> parts = FindHandlers();
    _random.Shuffle(parts);
    if (Chance(0.5f)) std::ranges::stable_sort(parts, {}, [this](GameObject* each) { return _taps[KindOf(*each)]; });
    const auto isReachable = [this](GameObject* each) { return IsReachable(*each); };
    auto found = std::ranges::find_if(parts, [&](GameObject* each) { return IsOnTop(*each) && isReachable(each); });
    if (found == parts.end()) found = std::ranges::find_if(parts, isReachable);
    NoteBlock(found == parts.end());
    return found == parts.end() ? nullptr : *found;
  }

  // The lobby's bottom bar is below the screen while a tile is expanded.
  bool IsReachable(GameObject& part) {
    const Reach reach = Reach::ForTap(part);
    const VirtualScreen& screen = _stage.Screen();
    return reach && reach.Point.X >= 0 && reach.Point.X < static_cast<float>(screen.Width()) && reach.Point.Y >= 0 &&
           reach.Point.Y < static_cast<float>(screen.Height());
  }

  // The same for the items of a list: "ShopViewShards Buy".
  static std::string KindOf(const GameObject& part) {
    const std::vector<std::string> path = Split(PathOf(part), '/');
    return path[std::min<std::size_t>(3, path.size() - 1)] + ' ' + path.back();
  }

  std::vector<GameObject*> FindHandlers() {
    std::vector<GameObject*> found;
    const auto add = [&](const auto& handlers) {
      for (auto* each : handlers) {
        auto* component = dynamic_cast<Component*>(each);
        if (component->IsLive()) found.push_back(&component->Owner());
      }
    };
    add(_stage.Engine().GetScene().FindAll<IPointerClickHandler>());
    add(_stage.Engine().GetScene().FindAll<IPointerDownHandler>());
    return found;
  }

  static Vector2 CentreOf(const GameObject& part) {
    return WorldToScreen(CameraOf(part), part.Rect().ToWorld(part.Rect().LocalRectangle().Center()));
  }

  // Much quicker than Reach, which tries many points.
  bool IsOnTop(const GameObject& part) {
    const GameObject* hit = FindUnderPointer(_stage.Engine().GetScene(), CentreOf(part)).Object;
    return hit && hit->IsBelow(part);
  }

  // A bad network may block the player for longer, so it gets better before the time runs out.
  void NoteBlock(bool isBlocked) {
    if (!isBlocked) return _blockedSince.reset();
    if (!_blockedSince) _blockedSince = Now();
    if (Now() - *_blockedSince > kLongestBlock / 2) _network.SetBadness(0);
    if (Now() - std::max(*_blockedSince, _network.BadUntil()) < kLongestBlock) return;
    std::string reasons;
    for (GameObject* each : FindHandlers()) {
      const Reach reach = Reach::ForTap(*each);
      reasons += PathOf(*each) + ": " +
                 (reach ? Format("it is off the screen, at {0}, {1}", reach.Point.X, reach.Point.Y) : reach.WhyNot) +
                 '\n';
    }
    ADD_FAILURE() << "In step " << _step << ": nothing could be tapped for a minute.\n"
                  << reasons << "The player reads:\n"
                  << Join(_stage.Texts(), "\n");
  }

  // The end of the disturbances.

  void CheckBalances() {
    Note("settles");
    _network.SetBadness(0);
    _stage.PushServer().SetOpening(PushScript::Opening::Accept);
    ReturnToLobby();
    if (HasFailure()) return;
    NoteBlock(false);
    _stage.Wait(60);  // until the client notices that its push channel is dead
    _stage.WaitUntil([&] { return _stage.Get<network::push::IMessagingModel>().IsConnectedAndSubscribed(); }, 200);
    _stage.Wait(1);        // for the events that waited for the channel
    StayInBackground(60);  // brings the balances up to date that a lost answer contained
    _stage.Wait(10);
    ReturnToLobby();  // from popups about what the client has learned meanwhile
    EXPECT_EQ(WrongBalances(), "");
    ExpectBackendsBalance();
    EXPECT_EQ(ListUndelivered(), "");
  }

  void NotePayers() {
    for (const auto& each : GetStore().Unconsumed()) _payers.emplace(each.first, GetPlayer().Get("game_account_id"));
  }

  // What the player has paid for and not got. Another account's purchases wait for their payer.
  std::string ListUndelivered() {
    constexpr int kPaid = 1;
    NotePayers();
    const Json own = GetPlayer().Get("game_account_id");
    const auto unconsumed = GetStore().Unconsumed();
    const bool doOthersWait =
        std::ranges::any_of(unconsumed, [&](const auto& each) { return _payers.at(each.first) != own; });
    std::string all;
    for (const auto& [id, each] : unconsumed) {
      if (each["purchaseState"] != kPaid || _payers.at(id) != own) continue;
      // Without an order's number, as from a code, the store could consume the other account's purchase.
      if (doOthersWait && GetFeature<Payments>().Credited().contains(id)) continue;
      all += each.ToString() + '\n';
    }
    return all;
  }

  // Some popups wait until the lobby is free. The counters leave out their rewards until the player collects them.
  bool StaysInLobby() {
    if (!IsLobbyFree()) return false;
    _stage.Wait(5);
    return IsLobbyFree();
  }
  // Popups also wait while a tile is expanded.
  bool IsLobbyFree() { return IsInLobby() && _stage.Get<app::IUIStateModel>().State().Value()->CanPopupsBeShown; }

  // Going back after every tap would not do: of two popups that lead to each other, one needs two taps.
  void ReturnToLobby() {
    const double start = Now();
    while (!StaysInLobby() && !HasFailure()) {
      if (Now() - start > 600) {
        ADD_FAILURE() << "The player does not find back to the lobby, but reads:\n" << Join(_stage.Texts(), "\n");
      }
      if (IPhoneQuestion* asked = GetPhone().Asked()) asked->Answer(asked->Answers().size() - 1);
      if (!_stage.Platform().Device->OpenedUrls.empty()) ComeBackFromBrowser();
      ThreadPool::WaitUntilIdle();  // as after each step
      if (Chance(0.5f)) {
        PressBack();
      } else if (Chance(0.5f)) {
        TapSomething();
      } else {
        TapSomethingDrawn();
      }
      _stage.Wait(1);
    }
  }

  SeededRandom _random{static_cast<std::uint32_t>(GetParam().Seed)};
  BadNetwork _network{_random, [this] { return Now(); }};
  std::vector<std::string> _pushes;
  int _step = 0;
  int _purchases = 0;
  std::map<std::string, Json> _payers;  // the game accounts, by the purchase's id
  std::map<std::string, int> _taps;
  std::set<std::string> _opened;  // the views' templates
  std::set<std::string> _read;    // the texts on all screens so far
  Handle<GameObject> _lastTapped;
  std::optional<double> _blockedSince;
};

TEST_P(RandomPlayer, FindsNoFault) { Play(); }

INSTANTIATE_TEST_SUITE_P(Seeds, RandomPlayer, testing::ValuesIn(ListRuns()));

}  // namespace
}  // namespace qs::sandbox
