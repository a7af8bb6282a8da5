/*
 * Lets code read the stars of a constellation, with their status and planet counts, through
 * interfaces that offer no way to change them.
 */
#pragma once

#include <memory>

#include "base/seq.h"

namespace qs::starscapes {

enum class StarStatus { Incomplete, Completed, Finalized };

class IStar {
 public:
  virtual ~IStar() = default;
  virtual StarStatus Status() const = 0;
  virtual int CompletedPlanets() const = 0;
  virtual int TotalPlanets() const = 0;
};

class IConstellation {
 public:
  virtual ~IConstellation() = default;
  virtual Seq<std::shared_ptr<IStar>> Stars() const = 0;
};

}  // namespace qs::starscapes
