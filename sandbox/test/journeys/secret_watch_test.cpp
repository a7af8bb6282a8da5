/*
 * Checks that SecretWatch picks secret values out of recorded requests and reports where one of
 * them turns up again: in the log, in a preference or in a stored file. The constructor feeds the
 * watch two requests, then each test plants a secret in one place, searches, and takes it away
 * again. Search gives an empty text when it finds nothing. The fields with in-the-open are learned
 * from as well and must not be reported.
 */
#include "sandbox/test/journeys/secret_watch.h"

#include <gmock/gmock.h>

#include "engine/device/base64.h"
#include "engine/files/folders.h"
#include "engine/files/local_files.h"
#include "engine/net/url.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/answer_book.h"
#include "engine/testing/stage.h"

namespace qs::sandbox {
namespace {

constexpr const char* kReceipt = R"({"order": 7, "purchaseToken": "a/purchase+token"})";

class SecretWatchTest : public testing::Test {
 protected:
  SecretWatchTest() {
    // The receipt is JSON text inside a JSON field, so its purchase token comes to light only when
    // the inner text is parsed too.
    const std::string payment = Json(JsonObject{{"intent", "in-the-open"}, {"receipt_data", kReceipt}}).ToString();
    _watch->LearnFrom({Received("POST", "https://a.test/?api_token=player%2Ftoken&page=in-the-open", {}, payment),
                       Received("POST", "https://a.test/", {{"Authorization", "Bearer bearer-token"}},
                                "email=ada%40mail.example&name=in-the-open")});
  }

  Stage _stage;
  const std::shared_ptr<SecretWatch> _watch = Make<SecretWatch>(_stage);
};

TEST_F(SecretWatchTest, FindsEachSecretInEachForm) {
  EXPECT_EQ(_watch->Search(), "");
  for (const std::string secret : {"player/token", "bearer-token", "ada@mail.example", "a/purchase+token"}) {
    const std::string quoted = Json(Json(secret).ToString()).ToString();
    // Base64 encodes three bytes at a time, so the same secret reads differently at each offset.
    // One, two and three leading dots put it at offsets 1, 2 and 0 of a group, which covers the
    // three cases.
    for (const std::string& written : {secret, EscapeUrl(secret), quoted, ToBase64("." + secret + "..."),
                                       ToBase64(".." + secret), ToBase64Url("..." + secret + ".")}) {
      _stage.Platform().Log->Info("in-the-open " + written + " in-the-open");
      EXPECT_THAT(_watch->Search(), testing::HasSubstr("is in the log")) << written;
      _stage.Platform().Log->Clear();
    }
  }
  EXPECT_EQ(_watch->Search(), "");
}

TEST_F(SecretWatchTest, SearchesAllThatTheClientStores) {
  _stage.Platform().Preferences->Set("last", std::string("bearer-token"));
  EXPECT_THAT(_watch->Search(), testing::HasSubstr("the preference last"));
  _stage.Platform().Preferences->DeleteAll();

  LocalFiles files;
  for (const std::string& folder : {_stage.Platform().Folders->Persistent, _stage.Platform().Folders->TemporaryCache}) {
    files.CreateFolder(folder + "/deep");
    files.Write(folder + "/deep/file", kReceipt);
    EXPECT_THAT(_watch->Search(), testing::HasSubstr("deep/file"));
    // Without this, the file in the first folder would satisfy the search meant for the second.
    files.Delete(folder + "/deep/file");
  }
  EXPECT_EQ(_watch->Search(), "");
}

}  // namespace
}  // namespace qs::sandbox
