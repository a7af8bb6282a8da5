#include <gmock/gmock.h>

#include <thread>

#include "base/main_thread.h"
#include "engine/engine.h"
#include "engine/native/java_bridge.h"
#include "engine/native/native_library.h"
#include "engine/native/scene_message.h"
#include "engine/native/web_view.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_native.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_web_view.h"

namespace qs {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct JavaTest : testing::Test {
  FakePlatform Platform;
  FakeJavaBridge& Java = *Platform.Java;
};

TEST_F(JavaTest, ValuesGoBothWays) {
  Java.On("Echo", "back", [](const JavaArguments& arguments) { return arguments.at(0); });
  const JavaObject echo = Java.Class("Echo");
  EXPECT_EQ(echo.Call<bool>("back", true), true);
  EXPECT_EQ(echo.Call<int>("back", -3), -3);
  EXPECT_EQ(echo.Call<std::int64_t>("back", std::int64_t{1} << 40), std::int64_t{1} << 40);
  EXPECT_EQ(echo.Call<double>("back", 0.5), 0.5);
  EXPECT_EQ(echo.Call<std::string>("back", "text"), "text");
  EXPECT_EQ(echo.Call<std::vector<std::string>>("back", std::vector<std::string>{"a", "b"}),
            (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(echo.Call<std::vector<int>>("back", std::vector<int>{1, 2}), (std::vector<int>{1, 2}));
  EXPECT_TRUE(echo.Call<JavaObject>("back", echo));

  EXPECT_EQ(echo.Call<std::optional<std::string>>("back", std::optional<std::string>()), std::nullopt);
  EXPECT_EQ(echo.Call<std::string>("back", nullptr), "");
  EXPECT_FALSE(echo.Call<JavaObject>("back", nullptr));
  EXPECT_EQ(echo.Call<std::int64_t>("back", 5), 5);
  EXPECT_THROW(echo.Call<int>("back", "text"), JavaException);
  EXPECT_THROW(echo.Call<bool>("back", nullptr), JavaException);
  EXPECT_THROW(JavaObject().Call("anything"), JavaException);
}

TEST_F(JavaTest, HandlesAreReleasedOnEveryPathNewestFirst) {
  Java.On("com.orvane.android.DeviceIdentificationProvider", "getAndroidId",
          [](const JavaArguments&) -> JavaValue { throw JavaException("java.lang.SecurityException", "denied"); });
  Java.TakeCalls();
  const auto ask = [&] {
    const JavaObject provider = Java.New("com.orvane.android.DeviceIdentificationProvider");
    const JavaObject player = Java.Class(kJavaPlayerClass);
    return provider.Call<std::string>("getAndroidId", player.Field<JavaObject>("currentActivity"));
  };
  EXPECT_THROW(ask(), JavaException);
  EXPECT_EQ(Java.LiveHandles(), 0);
  EXPECT_THAT(Java.Released(),
              ElementsAre("android.app.Activity", kJavaPlayerClass, "com.orvane.android.DeviceIdentificationProvider"));
  EXPECT_THAT(Java.Calls(),
              ElementsAre("new com.orvane.android.DeviceIdentificationProvider()",
                          "com.orvane.android.DeviceIdentificationProvider.getAndroidId(android.app.Activity)"));
}

TEST_F(JavaTest, JavaCallsBackOnThreadsOfItsOwn) {
  Java.AddClass("com.orvane.android.Decompress");
  std::vector<std::string> heard;
  const JavaObject listener = Java.Implement({.Name = "com.orvane.android.UnzipListener",
                                              .Methods = {{"onProgressUpdated",
                                                           [&](const JavaArguments& arguments) {
                                                             EXPECT_FALSE(MainThread::IsCurrent());
                                                             heard.push_back(arguments.at(0).ToString());
                                                             Java.Class("com.orvane.android.Decompress");
                                                           }},
                                                          {"onFailure", [&](const JavaArguments& arguments) {
                                                             heard.push_back(arguments.at(0).As<std::string>());
                                                           }}}});
  Java.Class("com.orvane.android.Decompress").Call("Unzip", "/a.zip", "/out/", listener);
  EXPECT_THAT(Java.TakeCalls(), ElementsAre("com.orvane.android.Decompress.Unzip(\"/a.zip\", \"/out/\", "
                                            "com.orvane.android.UnzipListener)"));
  Java.CallBackFromJavaThread("com.orvane.android.UnzipListener", "onProgressUpdated", 0.5);
  Java.CallBack("com.orvane.android.UnzipListener", "onFailure", "disk full");
  Java.CallBack("com.orvane.android.UnzipListener", "hashCode");
  EXPECT_THAT(heard, ElementsAre("0.5", "disk full"));
}

TEST_F(JavaTest, OtherThreadsMustAttach) {
  std::thread([&] {
    EXPECT_THROW(Java.Class(kJavaPlayerClass), JavaException);
    {
      const JavaThread attached(Java);
      const JavaThread again(Java);
      EXPECT_NO_THROW(Java.Class(kJavaPlayerClass));
    }
    EXPECT_THROW(Java.Class(kJavaPlayerClass), JavaException);
  }).join();
}

TEST_F(JavaTest, WhatIsMissingIsSaid) {
  EXPECT_THROW(Java.Class("com.orvane.Missing"), JavaException);
  EXPECT_THROW(Java.Class(kJavaPlayerClass).Call<int>("missing"), JavaException);
  EXPECT_THROW(Java.Class(kJavaPlayerClass).Field<int>("missing"), JavaException);

  NoJavaBridge none;
  try {
    none.New("com.orvane.android.BuildInfoProvider");
    FAIL();
  } catch (const JavaException& failure) {
    EXPECT_EQ(failure.JavaClass, "java.lang.ClassNotFoundException");
    EXPECT_EQ(failure.Message(), "java.lang.ClassNotFoundException: com.orvane.android.BuildInfoProvider");
  }
}

class Receiver final : public Component, public ISceneMessageReceiver {
 public:
  std::vector<std::string> Received;

  void OnMessage(const std::string& method, const std::string& text) override {
    Received.push_back(method + " " + text);
  }
};

TEST(SceneMessageTest, ReachesTheObjectOfThatNameInTheNextFrame) {
  const FakePlatform platform;
  const auto engine = Make<Engine>();
  const auto& receiver = engine->GetScene().Create("Bridge").Add<Receiver>();
  std::thread([] { SendSceneMessage("Bridge", "onDone", "1"); }).join();
  SendSceneMessage("Missing", "onDone", "2");
  EXPECT_THAT(receiver.Received, IsEmpty());
  engine->Step(0);
  EXPECT_THAT(receiver.Received, ElementsAre("onDone 1"));
}

TEST(NativeLibraryTest, ExportsAreFoundWhenFirstCalled) {
  Platform::Use<INativeLibraries>(std::make_shared<NativeLibraries>("/nowhere"));
  NativeFunction<unsigned long(unsigned long, const unsigned char*, unsigned)> crc32{"z", "crc32"};
  EXPECT_EQ(crc32(0, reinterpret_cast<const unsigned char*>("123456789"), 9), 0xCBF43926u);
  NativeFunction<void()> missing{"z", "engineHandleCall"}, nowhere{"NoSuchLibrary", "engineHandleCall"};
  EXPECT_THROW(missing(), NativeLibraryException);
  EXPECT_THROW(nowhere(), NativeLibraryException);
  Platform::Clear();
}

TEST(NativeLibraryTest, ATestCanBeTheLibrary) {
  const FakePlatform platform;
  NativeFunction<const char*(const char*)> handleCall{"AndroidHostExtension", "engineHandleCall"};
  EXPECT_THROW(handleCall("spin"), NativeLibraryException);
  platform.Libraries->Export("AndroidHostExtension", "engineHandleCall", +[](const char* name) { return name; });
  EXPECT_STREQ(handleCall("spin"), "spin");
}

TEST(WebViewTest, ScriptsAreAnsweredWhenTheTestSaysSo) {
  const FakePlatform platform;
  const auto view = platform.WebViews->Create({});
  std::vector<std::string> answers;
  const auto note = [&](const WebViewAnswer* answer) { answers.push_back(answer ? answer->Data : "none"); };
  view->Evaluate("first()", note);
  view->Evaluate("second()");
  view->Evaluate("third()", note);

  const auto page = platform.WebViews->Last();
  EXPECT_THAT(page->Scripts, ElementsAre("first()", "second()", "third()"));
  page->Answer("third", "3");
  page->AnswerNothing("first");
  EXPECT_THAT(answers, ElementsAre("3", "none"));
  EXPECT_THROW(page->Answer("second", ""), InvalidOperationException);
}

TEST(WebViewTest, WithoutOneEveryPageFails) {
  const auto view = NoWebViews().Create({});
  std::vector<std::string> failures;
  view->Failed += [&](int, const std::string& message) { failures.push_back(message); };
  view->Load("https://example.com/");
  EXPECT_THAT(failures, IsEmpty());
  MainThread::Drain();
  EXPECT_THAT(failures, ElementsAre("This device cannot show https://example.com/"));
}

}  // namespace
}  // namespace qs
