#include "client/core/network/acting_requests.h"

#include <algorithm>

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

}  // namespace

bool MayAct(const api::HttpRequest& request) {
  if (request.Method == api::HttpMethod::Get) return std::ranges::count(kActingFetches, request.RelativeUrl) > 0;
  return std::ranges::count(kLogs, request.RelativeUrl) == 0;
}

std::span<const std::string_view> NeverRepeated() { return kNeverRepeated; }

}  // namespace qs::network
