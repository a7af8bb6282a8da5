#include "client/core/network/acting_requests.h"

#include <algorithm>

#include "client/core/wiring/catch_up_step.h"

namespace qs::network {
namespace {

// These change nothing that the player owns. The client sends them all the time. A payload can bring an offer, but
// nothing could fetch that again.
constexpr std::string_view kLogs[] = {"/events/log", "/mobile_payload", "/tolvar_recovery_logs"};

// These act, although they only seem to fetch something.
constexpr std::string_view kActingFetches[] = {"/collectables/open_box", "/collectables/open_boxes",
                                               "/collectables/apply_wildcard"};

// Each of these takes something every time that the backend receives it. To collect the daily wheel once more is to buy
// another spin; to open a box once more is to open another one, and the player would never see the cards of the first.
// The response to a request can be lost after the backend has acted, so only the player may repeat it.
constexpr std::string_view kNeverRepeated[] = {"/trade/actions/perform",
                                               "/bonuses/skip_cooldown",
                                               "/bonuses/collect",
                                               "/missions/retry",
                                               "/charms/upgrade",
                                               "/collectables/trade",
                                               "/collectables/open_box",
                                               "/collectables/open_boxes",
                                               "/starscapes/v2/purchase_planet",
                                               "/zarnel_rewards/unlock_milestone",
                                               "/reward_tower/unlock",
                                               "/reward_tower/select_door",
                                               "/reward_tower/retry",
                                               "/collectibles/trade",
                                               "/collectibles/sell",
                                               "/minigames/play",
                                               "/events/replay",
                                               "/events/item_generator/collect"};

// The refusal of a payment, a sign-in or a game's round says more than that, so they are not listed.
constexpr std::string_view kDoneOnce[] = {"/rewards/collect",
                                          "/reward_chase/collect",
                                          "/reward_tower/collect",
                                          "/tournaments/collect",
                                          "/jackpots/collect",
                                          "/journeys/advance",
                                          "/season",
                                          "/missions/replay_mission",
                                          "/charms/socket",
                                          "/collectables/apply_wildcard",
                                          "/collectables/replay_set",
                                          "/collectables/update_items",
                                          "/collectables/upgrade_item_level",
                                          "/collectables/upgrade_set",
                                          "/providers/tolvar/feature_win",
                                          "/providers/tolvar/jackpot_win",
                                          "/providers/tolvar/trigger_jackpot_win",
                                          "/crm/log"};
constexpr std::string_view kClickOnInboxItem = "/inbox/external/v1/inbox/item/";  // the item's id follows

}  // namespace

bool MayAct(const api::HttpRequest& request) {
  if (std::ranges::count(app::CatchUpStep::All(), request.RelativeUrl, &app::CatchUpStep::Step::Route) > 0)
    return false;
  if (request.Method == api::HttpMethod::Get) return std::ranges::count(kActingFetches, request.RelativeUrl) > 0;
  return std::ranges::count(kLogs, request.RelativeUrl) == 0;
}

bool TakesOrGives(const api::HttpRequest& request) {
  if (request.RelativeUrl == "/journeys/advance" || request.RelativeUrl == "/crm/log") return false;  // only sometimes
  return request.RelativeUrl == "/payments" || std::ranges::count(kNeverRepeated, request.RelativeUrl) > 0 ||
         IsDoneOnce(request);
}

bool IsCatchUpFetch(const api::HttpRequest& request) {
  return !MayAct(request) && std::ranges::any_of(app::CatchUpStep::All(), [&](const app::CatchUpStep::Step& each) {
    return request.RelativeUrl.starts_with(each.Route);
  });
}

bool IsDoneOnce(const api::HttpRequest& request) {
  return std::ranges::count(kDoneOnce, request.RelativeUrl) > 0 || request.RelativeUrl.starts_with(kClickOnInboxItem);
}

std::span<const std::string_view> NeverRepeated() { return kNeverRepeated; }

}  // namespace qs::network
