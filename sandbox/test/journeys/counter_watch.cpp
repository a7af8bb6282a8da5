/*
 * Compares the currency counters on the screen with the backend's balances while a journey runs.
 * Look updates the purses at the end of a frame, and on every eighth frame LookAtCounters walks
 * the scene. The two share the purses: Balance plus Spent is the limit for a counter, and the
 * highest counter found goes back to Look as Shown, which can decide when Spent is forgotten. A
 * counter fails the test once it has been too high for longer than kMostSeconds.
 */
#include "sandbox/test/journeys/counter_watch.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <limits>
#include <set>
#include <string_view>
#include <utility>

#include "base/format.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/managed_view.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/graphics/camera.h"
#include "engine/scene/scene.h"
#include "engine/testing/part.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit_test.h"
#include "sandbox/backend/backend.h"

namespace qs::sandbox {
namespace {

using wallet::CurrencyType;
using Counter = widgets::BaseIncrementalCurrencyComponent;

// A walk through the scene costs more than anything else here.
constexpr int kFramesBetweenLooks = 8;
constexpr double kMostSeconds = 1;

// The templates name what holds a counter after its currency: "TopBar/Bar/Coins/Amount", "DiamondsTopbar/Bar/Amount".
constexpr std::pair<std::string_view, CurrencyType> kHolders[] = {{"Coins", CurrencyType::Coins},
                                                                  {"CoinsTopbar", CurrencyType::Coins},
                                                                  {"Gems", CurrencyType::Gems},
                                                                  {"Zarnel", CurrencyType::Zarnel},
                                                                  {"RewardsButton", CurrencyType::Zarnel},
                                                                  {"Diamonds", CurrencyType::Diamonds},
                                                                  {"DiamondsTopbar", CurrencyType::Diamonds},
                                                                  {"Normal", CurrencyType::NormalShards},
                                                                  {"Special", CurrencyType::SpecialShards}};

}  // namespace

// Each currency in kHolders needs a purse here, because FindPurse dereferences what it finds
// without a check.
CounterWatch::CounterWatch(app::ClientStage& stage, Backend& backend)
    : _stage(stage),
      _backend(backend),
      _purses{{CurrencyType::Coins, "coins"},
              {CurrencyType::Gems, "gems"},
              {CurrencyType::Zarnel, "zarnel"},
              {CurrencyType::Diamonds, "diamonds"},
              {CurrencyType::NormalShards, "normal_shards"},
              {CurrencyType::SpecialShards, "special_shards"}} {}

void CounterWatch::Start() { _stage.Engine().At(Moment::End) += {this, &CounterWatch::Look}; }

void CounterWatch::Look() {
  const auto& wallets = _stage.Get<wallet::IWalletsModel>();
  for (Purse& each : _purses) {
    // The exchange returns the balance of the frame before. A fall from 500 to 300 adds 200 to
    // Spent, so a counter may still show 500. A gain adds nothing, and neither does the first
    // frame, which starts from 0.
    const std::int64_t before = std::exchange(each.Balance, _backend.GetPlayer().Balance(each.Name));
    each.Spent += std::max<std::int64_t>(0, before - each.Balance);
    const bool isKnown = wallets.ServerBalance(each.Currency) <= each.Balance;
    // Spending is excused until the client's own server balance has come down to the backend's.
    // After AllowLateSpending, it is excused until the highest counter has come down as well.
    // Shown dates from the last walk, so it can be some frames old.
    if (isKnown && (each.Shown <= each.Balance || !_maySpendingShowLate)) each.Spent = 0;
  }
  if (_stage.Engine().Time().Frame % kFramesBetweenLooks == 0) LookAtCounters();
}

void CounterWatch::LookAtCounters() {
  const double now = _stage.Engine().Time().RealSinceStart;
  std::set<const Purse*> wrong;
  for (Purse& each : _purses) each.Shown = 0;
  for (const Counter* each : _stage.Engine().GetScene().FindAll<Counter>()) {
    Purse* purse = FindPurse(each->Owner());
    if (!purse) continue;
    // Covered counters count here too, although they cannot fail the test. The costlier search for
    // a cover is made just for counters that are too high.
    purse->Shown = std::max(purse->Shown, each->CurrentBalance());
    if (each->CurrentBalance() <= purse->Balance + purse->Spent || IsCovered(each->Owner())) continue;
    wrong.insert(purse);
    if (now - purse->LastRight <= kMostSeconds) continue;
    ADD_FAILURE() << Format("{0} shows {1:N0} {2}, but the player has {3:N0}.", PathOf(each->Owner()),
                            each->CurrentBalance(), purse->Name, purse->Balance);
    // This makes the difference above negative, so the purse stays silent until its counters are
    // right again and the loop below restores the time.
    purse->LastRight = std::numeric_limits<double>::max();  // once is enough
  }
  // A purse without a visible counter also counts as right, so its second starts afresh when one
  // appears.
  for (Purse& each : _purses) {
    if (!wrong.contains(&each)) each.LastRight = now;
  }
}

// The holder is the parent, or the grandparent if a "Bar" or "Balance" lies between:
// "Coins/Amount" gives Coins, and "DiamondsTopbar/Bar/Amount" gives DiamondsTopbar. A counter
// under another name gives null and is not watched.
CounterWatch::Purse* CounterWatch::FindPurse(const GameObject& counter) {
  const GameObject* holder = counter.Parent();
  if (holder && (holder->Name() == "Bar" || holder->Name() == "Balance")) holder = holder->Parent();
  if (!holder) return nullptr;
  const auto named = std::ranges::find(kHolders, holder->Name(), &std::pair<std::string_view, CurrencyType>::first);
  return named == std::end(kHolders) ? nullptr : &*std::ranges::find(_purses, named->second, &Purse::Currency);
}

// By another view: the bar of the lobby follows once the popup has closed.
bool CounterWatch::IsCovered(const GameObject& counter) {
  // Looks at what a pointer would hit at the counter's centre. A hit in the same view, or none,
  // leaves it uncovered.
  const RectTransform& rect = counter.Rect();
  const Vector2 centre = WorldToScreen(CameraOf(counter), rect.ToWorld(rect.LocalRectangle().Center()));
  const GameObject* hit = FindUnderPointer(_stage.Engine().GetScene(), centre).Object;
  return hit && hit->GetInParents<views::ManagedView>() != counter.GetInParents<views::ManagedView>();
}

}  // namespace qs::sandbox
