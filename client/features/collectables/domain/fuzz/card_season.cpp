/*
 * Fuzzes the collectables domain with libFuzzer: one input text is read as each kind of response
 * in turn and applied to a single new manager. The full response comes first, since it can bring
 * the season whose albums the later kinds look up. Then the album helpers and the resets run on
 * whatever state has come about. The custom mutator works on JSON with an example at hand.
 */
#include "api/collectables/records.h"
#include "api/runtime/reader.h"
#include "client/core/utils/lifecycle/lifecycle.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/album_extensions.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "engine/testing/json_mutator.h"
#include "engine/testing/stage.h"

using namespace qs;
using namespace qs::collectables;
namespace cards = qs::api::collectables;

namespace {

// A response of each kind in one.
constexpr const char* kExample = R"({
  "season": {"id": 5, "end_ts": 1000100, "albums": [{"id": 1, "end_ts": 1000100, "trade_end_ts": 1000050,
    "sets": [{"id": 3, "items": [{"id": 7}, {"id": 8}]}], "box_tiers": [{"id": 4}]}]},
  "user_albums_status": [{"album_id": 1, "unopened_boxes": {"4": 2}, "unopened_wildcards": [{"id": 1}]}],
  "album_id": 1, "tier_id": 4, "item_state_updates": [{"item_id": 7}],
  "boxes": [{"instance_id": 1, "item_state_updates": [{"item_id": 7}, {"item_id": 8}]}]})";
// Two kinds use this name for different things.
constexpr const char* kOtherBoxes = R"({"unopened_boxes": {"4": 3}, "unopened_wildcards": [{"id": 1}]})";

// Text that does not fit this kind may throw, which is expected and ends only this step. An
// Exception from Update is swallowed too, and the next kind goes on with the manager as it was
// left. Other exceptions escape and count as a crash.
template <class Response>
void Answer(CollectablesManager& manager, const std::string& text) {
  try {
    if (const auto response = api::Read<Response>(text)) manager.Update(*response);
  } catch (const Exception&) {
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static Stage& stage = *new Stage;  // never destroyed
  const std::string text(reinterpret_cast<const char*>(data), size);
  // The clock stands still, so an input behaves the same on each run. In kExample trading ends 50
  // seconds after this time and the season 100 seconds after it.
  const auto manager =
      Make<CollectablesManager>(std::make_shared<utils::Time>([] { return DateTime::FromUnixSeconds(1'000'000); }));
  Answer<cards::CollectablesResponse>(*manager, text);
  Answer<cards::ItemsStatusResponse>(*manager, text);
  Answer<cards::BoxesResponse>(*manager, text);
  Answer<cards::TradeResultResponse>(*manager, text);
  Answer<cards::SetStatusResponse>(*manager, text);
  Answer<cards::ApplyWildcardResponse>(*manager, text);
  Answer<cards::BoxDeliveryFayePush>(*manager, text);
  Answer<cards::OpenedBoxResponse>(*manager, text);
  Answer<cards::OpenedBoxesResponse>(*manager, text);
  for (const auto& album : manager->Albums()) {
    AlbumExtensions::IsCurrentSetAndJackpotSetComplete(album, 3);
    AlbumExtensions::IsTradePossibleForAlbum(album, 3);
    manager->ResetCollectableItemsStatusInAlbum(album->Id());
  }
  manager->DoReset();
  stage.Step();
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize,
                                               unsigned seed) {
  JsonObject example = Json::Parse(kExample).Members();
  // One JSON object cannot hold both forms of "boxes", so the seed picks: 6 takes the object with
  // unopened boxes, 7 keeps the list of opened ones.
  if (seed % 2 == 0) example["boxes"] = Json::Parse(kOtherBoxes);
  return MutateJson(example, data, size, maxSize, seed);
}
