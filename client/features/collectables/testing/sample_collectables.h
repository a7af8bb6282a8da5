/*
 * Builds a real CollectablesManager from small JSON responses, so tests get their data by the same
 * parsing and updating as a server response. The constructor sends the season, and SetBoxes() and
 * SetWildcards() send the player's status for its album.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/collectables/records.h"
#include "api/runtime/reader.h"
#include "base/text.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/domain/collectables_manager.h"

namespace qs::collectables {

// A season with one empty album, in which the player has boxes and wildcards.
class SampleCollectables final {
 public:
  explicit SampleCollectables(int seasonId = 7, int albumId = 1) : _albumId(albumId) {
    Answer(R"({"season": {"id": )" + std::to_string(seasonId) + R"(, "albums": [{"id": )" + std::to_string(albumId) +
           "}]}}");
  }

  // Can be called again with a partial response: the status below is sent without the season.
  void Answer(const std::string& response) {
    Manager->Update(*api::Read<api::collectables::CollectablesResponse>(response));
  }

  // The number of boxes of each tier.
  void SetBoxes(std::vector<int> counts) {
    _boxes = std::move(counts);
    SendStatus();
  }
  void SetWildcards(int count) {
    _wildcards = count;
    SendStatus();
  }

  const std::shared_ptr<CollectablesManager> Manager = Make<CollectablesManager>(std::make_shared<utils::Time>());

 private:
  // Sends boxes and wildcards together, so that setting one of them repeats the last value of the
  // other.
  void SendStatus() {
    std::vector<std::string> boxes;
    for (const int count : _boxes) {
      // The tier is the position in the list, from 0. SetBoxes({2, 0, 1}) gives two boxes of tier
      // 0, none of tier 1 and one of tier 2.
      boxes.push_back(R"({"tier_id": )" + std::to_string(boxes.size()) + R"(, "box_count": )" + std::to_string(count) +
                      "}");
    }
    Answer(R"({"user_albums_status": [{"album_id": )" + std::to_string(_albumId) +
           R"(, "unopened_collectables_boxes": [)" + Join(boxes, ",") + R"(], "unopened_wildcards": [)" +
           Join(std::vector<std::string>(_wildcards, "{}"), ",") + "]}]}");
  }

  const int _albumId;
  std::vector<int> _boxes;
  int _wildcards = 0;
};

}  // namespace qs::collectables
