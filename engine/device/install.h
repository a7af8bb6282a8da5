#pragma once

#include <memory>

namespace qs {

struct Folders;
class SdlDevice;

// Installs this machine's platform services: folders and files, preferences and key, device facts, random numbers, log,
// and stand-ins for the services it lacks. The program calls this first.
std::shared_ptr<SdlDevice> InstallDevice(const Folders& folders);

}  // namespace qs
