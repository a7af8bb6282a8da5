/*
 * Starts the client twice on one device folder and counts how often a notice's picture is
 * downloaded. Each NoticeRun sets up its own backend and offers, so the folder is what carries
 * over from the first run to the second. ReadNotice also compares the drawn pixels, so a picture
 * taken from the device must be as right as a downloaded one.
 */
#include "client/gui/views/view_definitions.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/files/folders.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/notices.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

// One run of the application, in which the player reads a notice with a picture.
class NoticeRun final : public Journey {
 public:
  // Set before Start, so that the client finds the files of an earlier run.
  explicit NoticeRun(const TemporaryFolder& device) { _stage.Platform().Folders->Persistent = device / "data"; }

  // Returns how often the picture was downloaded.
  int ReadNotice() {
    // Two opaque pixels, red and blue, with four bytes each. PNG loses nothing, so the drawn bytes
    // can be compared exactly.
    const Picture picture{2, 1, {255, 0, 0, 255, 0, 0, 255, 255}};
    const auto png = picture.EncodePng();
    const std::string url = GetFeature<Downloads>().Offer("pictures/welcome.png", std::string(png.begin(), png.end()));
    GetFeature<Notices>().Add(JsonObject{{"id", 1},
                                         {"type", "image_one_button"},
                                         {"background", JsonObject{{"image", url}}},
                                         {"action", JsonArray{JsonObject{{"type", "accept"}, {"label", "Fine"}}}}});
    GetBackend().AddTo("/init", [](const Request&) {
      const JsonObject experiment{{"experiment_name", "idfa_onstartup"}, {"value", "enabled_rich"}};
      return JsonObject{{"ab_testing", JsonArray{experiment}}};
    });

    Start();
    _stage.WaitForView(*views::ViewDefinitions::PlayerNoticeRich);
    const auto shown = _stage.Engine().GetScene().FindAll<widgets::DownloadableImage>().at(0);
    EXPECT_EQ(shown->Image->MainTexture()->DrawnPixels(), picture.Pixels);
    Tap("Buttons/First");
    ReachLobby();
    // Counts the requests of this run alone.
    return GetFeature<Downloads>().Requests("pictures/welcome.png");
  }

 private:
  void TestBody() override {}
};

TEST(PicturesJourney, DownloadsAPictureOnlyAtTheFirstStart) {
  // Outlives both runs, each of which is a temporary that ends with its statement.
  const TemporaryFolder device;
  EXPECT_EQ(NoticeRun(device).ReadNotice(), 1);
  EXPECT_EQ(NoticeRun(device).ReadNotice(), 0);
}

}  // namespace
}  // namespace qs::sandbox
