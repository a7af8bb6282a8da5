#pragma once

#include <string>

namespace qs::assets {

// Where downloaded files lie on the disk.
class ICaching {
 public:
  virtual ~ICaching() = default;
  virtual const std::string& RootDirectory() const = 0;
};

}  // namespace qs::assets
