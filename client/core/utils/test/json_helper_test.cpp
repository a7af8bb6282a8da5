/*
 * Tests reading JSON from files by name, path or file address, and from web addresses, both at
 * once and over several frames. The fixture writes one small file under the fake platform's root
 * and puts a scripted backend in place of the web transport. Missing sources must throw
 * IoException, and malformed text JsonException.
 */
#include "client/core/utils/json_helper.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/files/files.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::utils {
namespace {

class JsonHelperTest : public testing::Test {
 protected:
  JsonHelperTest() {
    Platform::Use<IWebTransport>(_backend);
    // The backend moves on only when polled, so answers that take frames arrive only while the
    // engine is stepped.
    _engine->At(Moment::Begin) += [this] { _backend->Poll(); };
    JSonHelper::WriteJsonToFile(R"({"coins":5})", _prices);
  }
  std::string Load(const std::string& path) {
    const auto text = JSonHelper::LoadJsonAsync(path);
    // Gives up after five frames, so a load that never ends cannot hang the test.
    for (int i = 0; i < 5 && !text.IsDone(); ++i) _engine->Step(0.1f);
    return text.Result();
  }

  FakePlatform _platform;
  std::shared_ptr<ScriptedBackend> _backend = std::make_shared<ScriptedBackend>();
  std::shared_ptr<Engine> _engine = Make<Engine>();
  // Declared after _platform because its value is built from that member's root.
  const std::string _prices = _platform.Root / "config/prices.json";
};

TEST_F(JsonHelperTest, ReadsFilesByNameOrPath) {
  EXPECT_EQ(JSonHelper(_platform.Root / "config/{0}.json").ReadFromFile("prices")["coins"], Json(5));
  EXPECT_EQ(JSonHelper().ReadFromFile(_prices)["coins"], Json(5));
  EXPECT_EQ(JSonHelper::LoadJsonToObject("file://" + _prices)["coins"], Json(5));
  EXPECT_EQ(JSonHelper::ReadJsonFromFile(_prices), R"({"coins":5})");
  EXPECT_EQ(Load(_prices), R"({"coins":5})");
  EXPECT_THROW(JSonHelper().ReadFromFile(_prices + "x"), IoException);
  EXPECT_THROW(JSonHelper::ReadFromRawJson("{"), JsonException);
}

TEST_F(JsonHelperTest, LoadsAddresses) {
  // The body starts with a UTF-8 byte order mark, which must be gone from the loaded text, and the
  // answer takes two frames.
  _backend->Answer("GET /mock", ScriptedAnswer{.Body = "\xEF\xBB\xBF[1]", .Frames = 2});
  EXPECT_EQ(Load("https://backend.test/mock"), "[1]");
  // The synchronous form has to finish by itself, since the test steps no frame for it.
  EXPECT_EQ(JSonHelper::LoadJson("https://backend.test/mock"), "[1]");
  EXPECT_THROW(Load("https://backend.test/none"), IoException);
  EXPECT_THROW(JSonHelper::LoadJson("https://backend.test/none"), IoException);
}

}  // namespace
}  // namespace qs::utils
