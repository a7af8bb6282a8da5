#include "engine/testing/device/fake_platform.h"

#include "base/main_thread.h"
#include "engine/media/silent_audio_output.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_native.h"
#include "engine/testing/device/fake_online_services.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/fake_web_view.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/installed.h"

namespace qs {

FakePlatform::FakePlatform()
    : Folders(std::make_shared<qs::Folders>(qs::Folders::Below(Root.Path()))),
      Log(Installed<IEngineLog, RecordingLog>()),
      Files(Installed<IFiles, ScriptedFiles>()),
      Preferences(Installed<IPreferences, FakePreferences>()),
      Key(Installed<IPlatformKey, FakePlatformKey>()),
      Device(Installed<IDevice, FakeDevice>()),
      Random(Installed<IRandom, ScriptedRandom>()),
      Java(Installed<IJavaBridge, FakeJavaBridge>()),
      Libraries(Installed<INativeLibraries, FakeNativeLibraries>()),
      RenderThread(Installed<IRenderThread, FakeRenderThread>()),
      WebViews(Installed<IWebViews, FakeWebViews>()),
      Audio(Installed<IAudioOutput, SilentAudioOutput>()),
      OnlineServices(Installed<IOnlineServices, FakeOnlineServices>()) {
  Platform::Use(Folders);
}

FakePlatform::~FakePlatform() {
  MainThread::Clear();
  Platform::Clear();
}

}  // namespace qs
