#pragma once

#include <memory>

#include "engine/files/folders.h"
#include "engine/testing/device/temporary_folder.h"

namespace qs {

class FakeDevice;
class FakeJavaBridge;
class FakeNativeLibraries;
class FakeOnlineServices;
class FakePlatformKey;
class FakePreferences;
class FakeRenderThread;
class FakeWebViews;
class RecordingLog;
class ScriptedFiles;
class ScriptedRandom;
class SilentAudioOutput;

// Installs a fake for every platform service, and removes them all when destroyed. Files are real, in a temporary
// folder.
class FakePlatform {
 public:
  FakePlatform();
  ~FakePlatform();

  const TemporaryFolder Root;
  const std::shared_ptr<qs::Folders> Folders;
  const std::shared_ptr<RecordingLog> Log;
  const std::shared_ptr<ScriptedFiles> Files;
  const std::shared_ptr<FakePreferences> Preferences;
  const std::shared_ptr<FakePlatformKey> Key;
  const std::shared_ptr<FakeDevice> Device;
  const std::shared_ptr<ScriptedRandom> Random;
  const std::shared_ptr<FakeJavaBridge> Java;
  const std::shared_ptr<FakeNativeLibraries> Libraries;
  const std::shared_ptr<FakeRenderThread> RenderThread;
  const std::shared_ptr<FakeWebViews> WebViews;
  const std::shared_ptr<SilentAudioOutput> Audio;
  const std::shared_ptr<FakeOnlineServices> OnlineServices;
};

}  // namespace qs
