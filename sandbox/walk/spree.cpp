#include "sandbox/walk/spree.h"

#include <algorithm>
#include <utility>

#include "base/container.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/shop/items/base_shop_list_item_properties.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/part.h"
#include "engine/waits.h"
#include "sandbox/walk/hand.h"

namespace qs::sandbox {
namespace {

constexpr const char* kGame = "Comet Harbour";  // the first in the lobby
constexpr const char* kPrice = "$7.99";         // for coins and gems
constexpr double kPauseBetweenPopups = 1.5;
constexpr double kSecondsToExpand = 1;  // until then the tile's button moves away from the finger
constexpr double kSecondsWhileCounting = 1;

// What leads on from a popup, and what the player does with it.
constexpr std::pair<const char*, const char*> kWaysOn[] = {
    {"PaymentResumptionRequired/CloseButton", "Resuming"},
    {"Popup_Error/_button", "Reading an error"},
    {"ClaimButton", "Collecting"},
    {"PaymentResumptionAlreadyComplete/CloseButton", "Collecting"},
};

}  // namespace

Spree::Spree(Engine& engine, Container& client, Say say)
    : _engine(engine),
      _viewManager(client.Get<views::IQuellstarViewManager>()),
      _uiState(client.Get<app::IUIStateModel>()),
      _hand(Make<Hand>(engine)),
      _say(std::move(say)) {}

Task<> Spree::Run(long rounds) {
  co_await LeavePopups();
  for (; rounds > 0; --rounds) {
    co_await Buy("the lobby");
    co_await _hand->Tap(std::string(kGame) + "/bgButton");
    co_await Delay(TimeSpan::FromSeconds(kSecondsToExpand));
    co_await _hand->Tap("ExpandedGameTileView/playButton");
    co_await Spin();
    co_await Buy("a game");
    co_await Spin();
    co_await _hand->Tap("GameHomeButton");
    co_await LeavePopups();
  }
  co_await TellCounters();
}

// Popups follow each other with a pause.
Task<> Spree::LeavePopups() {
  const auto hasPopup = [this] { return _viewManager.HasViewOnLayer(views::ViewLayerNames::Popups); };
  double sinceTap = 0;
  double sincePopup = 0;
  while (sincePopup < kPauseBetweenPopups) {
    const auto* const way = std::ranges::find_if(kWaysOn, [&](const auto& each) { return _hand->CanTap(each.first); });
    if (way != std::end(kWaysOn)) {
      _say(way->second);
      co_await _hand->Tap(way->first);
      sinceTap = 0;
    }
    co_await NextFrame();
    const float seconds = _engine.Time().Delta;
    sinceTap += seconds;
    sincePopup = hasPopup() ? 0 : sincePopup + seconds;
    if (sinceTap > Hand::kPatience) throw Exception("A popup stays open, and nothing on it can be tapped");
  }
}

Task<> Spree::Buy(std::string place) {
  co_await _hand->Tap("BuyButtonSale");
  const auto findItem = [this]() -> Button* {
    for (auto* each : _engine.GetScene().FindAll<shop::BaseShopListItemProperties>()) {
      if (each->CurrencyAmountText->GetText() == kPrice) return each->PurchaseButtons[0].Get();
    }
    return nullptr;
  };
  co_await WaitUntil([&] { return findItem() != nullptr; });
  _say("Buying in " + place);
  co_await _hand->Tap(*findItem());
  co_await WaitUntil([&] { return _hand->CanTap("ClaimButton"); });
  co_await LeavePopups();
}

Task<> Spree::Spin() {
  co_await _hand->Tap("SpinButton");
  _say("Spinning");
  co_await WaitUntil([this] { return !_uiState.GetActiveStatus(app::UIState::Spinning); });
}

Task<> Spree::TellCounters() {
  const auto read = [this](const char* counter) {
    return FindPart(_engine.GetScene(), counter).GetInChildren<Text>(Search::All)->GetText();
  };
  const auto readAll = [&] {
    return read("MoneyBalanceText") + " coins and " + read("StellarPointBalanceText") + " gems";
  };
  std::string shown;
  while (shown != readAll()) {
    shown = readAll();
    co_await Delay(TimeSpan::FromSeconds(kSecondsWhileCounting));
  }
  _say("The counters show " + shown);
}

}  // namespace qs::sandbox
