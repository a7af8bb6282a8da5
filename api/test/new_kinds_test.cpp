/*
 * Checks that a list drops an entry it cannot read because of an unknown text inside, and keeps
 * the entries around it. One table drives the test: a row names a list, gives an entry with the
 * unknown text and a function that reads the response type and returns the list's size. The loop
 * at the end builds the JSON from each row and compares the size.
 */
#include <gtest/gtest.h>

#include "api/charms/records.h"
#include "api/engagement_calendars/records.h"
#include "api/event_settings_tooltip/records.h"
#include "api/event_triggered_rewards/records.h"
#include "api/games/records.h"
#include "api/init/records.h"
#include "api/jackpots/records.h"
#include "api/missions/records.h"
#include "api/payments/records.h"
#include "api/piggy_banks/records.h"
#include "api/recurrent_rewards/records.h"
#include "api/runtime/reader.h"
#include "api/stashes/records.h"
#include "api/trade/records.h"
#include "api/uncollected_rewards/records.h"

namespace qs::api {
namespace {

// The backend may list something that is newer than the client. The player keeps everything else.
TEST(NewKinds, AreLeftOutOfTheirLists) {
  // A readable award for the lists of awards, where it stands on both sides of the new one.
  const std::string kCoins = R"({"type": "coins", "award_data": {"amount": 5}})";
  const struct {
    std::string List;
    // Apart from the unknown text, the entry should hold nothing that could stop it from being
    // read. Otherwise its row would pass for another reason.
    std::string NewItem;
    // A plain function pointer is enough because the lambdas below capture nothing; one with a
    // capture would not convert to it.
    std::size_t (*CountRead)(const std::string& json);
    // Kept last with a default, so rows whose list accepts an empty object as an entry can leave
    // it out.
    std::string KnownItem = "{}";
  } cases[] = {
      {"games_config", R"({"game_data": {"provider_data": {"provider": "new"}}})",
       [](const std::string& json) { return Read<games::GamesCategoryData>(json)->GamesConfig.size(); }},
      {"awards", R"({"type": "new"})",
       [](const std::string& json) { return Read<payments::Product>(json)->Awards.size(); }, kCoins},
      {"awards", R"({"type": "new"})",
       [](const std::string& json) { return Read<payments::PaymentTransaction>(json)->Awards.size(); }, kCoins},
      {"bundle_items", R"("new")",
       [](const std::string& json) { return Read<payments::PaymentTransaction>(json)->BundleItems.size(); },
       R"("coins")"},
      {"special_rewards", R"({"type": "collectables_box", "value": {"box_mod_category": "new"}})",
       [](const std::string& json) { return Read<payments::PaymentTransaction>(json)->SpecialRewards.size(); }},
      {"awards_info", R"({"base_award": {"type": "new"}})",
       [](const std::string& json) { return Read<payments::UpsalePaymentTransaction>(json)->AwardsInfo->size(); }},
      {"upsale_awards", R"({"award": {"type": "new"}})",
       [](const std::string& json) { return Read<payments::UpsaleOffer>(json)->UpsaleAwards.size(); }},
      {"additional_awards", R"({"type": "new"})",
       [](const std::string& json) { return Read<piggy_banks::PiggyBank>(json)->AdditionalAwards.size(); }, kCoins},
      {"missions", R"({"progression_type": "new"})",
       [](const std::string& json) { return Read<missions::MissionsData>(json)->Missions->size(); }},
      {"charms", R"({"levels": [{"charging_source": {"type": "new"}}]})",
       [](const std::string& json) { return Read<charms::CharmsResponse>(json)->Charms.size(); }},
      {"drip_packages", R"({"recurring_rewards": [{"type": "new"}]})",
       [](const std::string& json) { return Read<init::InitData>(json)->DripPackages->size(); }},
      {"tournaments_templates", R"({"contribution": "new"})",
       [](const std::string& json) { return Read<init::InitData>(json)->TournamentsTemplates->size(); }},
      {"jackpots_templates", R"({"requirements": [{"relational_operator": "new"}]})",
       [](const std::string& json) { return Read<init::InitData>(json)->JackpotsTemplates->size(); }},
      {"jackpots_wins", R"({"win_id": "new"})",
       [](const std::string& json) { return Read<init::InitData>(json)->JackpotsWins->size(); }},
      {"allocated_items", R"({"rewards": [{"type": "collectables_box", "value": {"box_mod_category": "new"}}]})",
       [](const std::string& json) { return Read<init::GameUpdate>(json)->AllocatedItems->size(); }},
      {"uncollected_rewards", R"({"item": {"type": "collectables_box", "value": {"box_mod_category": "new"}}})",
       [](const std::string& json) {
         // The arrow reaches into an optional list, while lists such as Calendars below are plain
         // members and use a dot. The unknown text is two levels inside the reward, and the whole
         // reward goes with it.
         return Read<uncollected_rewards::UncollectedRewardsData>(json)->UncollectedRewards->size();
       }},
      {"uncollected_rewards", R"({"item": {"type": "collectables_box", "value": {"box_mod_category": "new"}}})",
       [](const std::string& json) {
         // This response type has a list of the same name, so it gets a row of its own with the
         // same JSON.
         return Read<recurrent_rewards::RecurringRewardsUpdateResponse>(json)->UncollectedRewards->size();
       }},
      {"subscriptions", R"({"status": "new"})",
       [](const std::string& json) {
         // The unknown text need not choose a record type: a status outside its enumeration costs
         // the entry as well.
         return Read<recurrent_rewards::RecurringRewardsUpdateResponse>(json)->Subscriptions->size();
       }},
      {"stashes", R"({"source": {"type": "new"}})",
       [](const std::string& json) { return Read<stashes::StashesStatusResponse>(json)->Stashes.size(); }},
      {"actions", R"({"costs": [{"type": "new"}]})",
       [](const std::string& json) { return Read<trade::TradeActionsResponse>(json)->Actions.size(); }},
      {"calendars", R"({"status": "new"})",
       [](const std::string& json) {
         return Read<engagement_calendars::EngagementCalendarsStatusResponse>(json)->Calendars.size();
       }},
      {"event_triggered_rewards", R"({"event_trigger_arguments": [{"name": "new"}]})",
       [](const std::string& json) {
         // The unknown name sits in an inner list, yet the outer reward is what disappears. If the
         // inner list merely dropped its own entry, the outer one would stay and the count would
         // be 3.
         return Read<event_triggered_rewards::EventTriggeredRewardsResponse>(json)->EventTriggeredRewards.size();
       }},
      {"event_settings_tooltip", R"({"actions": [{"rewards": [{"type": "new"}]}]})",
       [](const std::string& json) {
         // Two inner lists, actions and rewards, lie between the unknown type and the entry that
         // is dropped, and neither of them absorbs the failure.
         return Read<event_settings_tooltip::EventSettingsTooltipResponse>(json)->EventSettingsTooltip.size();
       }},
      {"templates", R"({"notification_thresholds": [{"type": "new"}]})",
       [](const std::string& json) { return Read<jackpots::JackpotsResponse>(json)->Templates->size(); }},
  };
  for (const auto& each : cases) {
    // The new entry stands between two known ones, so the reader must keep what came before it and
    // also go on after it. For stashes the list becomes {}, {"source": {"type": "new"}}, {}.
    const std::string json =
        "{\"" + each.List + "\": [" + each.KnownItem + ", " + each.NewItem + ", " + each.KnownItem + "]}";
    // A count of 3 would mean that the new entry was kept, and 1 that reading stopped at it.
    EXPECT_EQ(each.CountRead(json), 2u) << json;
  }
}

}  // namespace
}  // namespace qs::api
