#include "client/features/script_rendering/bridge/impl/qvx_recorder.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;

TEST(QvxRecorder, WritesEveryMessageWithItsTime) {
  Stage stage;
  const auto& files = *stage.Platform().Files;
  {
    QvxRecorder recorder("https://games.test/demo", "../demo");
    for (int i = 0; i < 500; ++i) {
      recorder.SaveFrame(R"(sendMessage,0,0,{"payload":{"signature":"secret","n":)" + std::to_string(i) + "}}");
      stage.Step();
    }
  }
  const std::string recordings = JoinPath(stage.Platform().Folders->Persistent, "Recordings");
  const auto folders = files.ListFolders(recordings);
  ASSERT_EQ(folders.size(), 1u);
  std::vector<std::string> names;
  for (const FileInfo& each : files.ListFiles(folders[0])) names.push_back(FileNameOf(each.Path));
  EXPECT_THAT(names, ElementsAre("outro.qvx.json", "outstream.qvx.json", "stream_0.json.gz", "stream_1.json.gz",
                                 "stream_2.json.gz"));
  EXPECT_EQ(Json::Parse(files.Read(folders[0] + "/outstream.qvx.json"))["server_url"].Or(""),
            "https://games.test/demo");
  EXPECT_EQ(Json::Parse(files.Read(folders[0] + "/outro.qvx.json"))["message_count"].Or(0), 500);

  std::vector<Json> samples;
  for (int i = 0; i < 3; ++i) {
    ArchiveReader reader(folders[0] + "/stream_" + std::to_string(i) + ".json.gz");
    ASSERT_TRUE(reader.Next());
    for (const Json& each : Json::Parse(reader.ReadAll())["samples"].Items()) samples.push_back(each);
  }
  ASSERT_EQ(samples.size(), 500u);
  EXPECT_EQ(samples[0]["duration"].Or(-1.0), 0);
  EXPECT_EQ(samples[32]["duration"].Or(-1.0), 1000);
  EXPECT_EQ(samples[499]["m_id"].Or(0), 499);
  EXPECT_EQ(samples[499]["message"].Or(""), R"(sendMessage,0,0,{"payload":{"signature":"***","n":499}})");
}

}  // namespace
}  // namespace qs::script_rendering
