#include "base/guid.h"

#include <random>

namespace qs {

std::string NewGuid() {
  std::random_device chance;
  std::string guid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
  for (char& each : guid) {
    if (each == 'x') each = "0123456789abcdef"[chance() % 16];
    if (each == 'y') each = "89ab"[chance() % 4];
  }
  return guid;
}

}  // namespace qs
