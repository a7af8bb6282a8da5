/*
 * Carries an outcome as a value instead of an exception: Result builds a Success or a Failure, and
 * because Failure has no value type, it converts to an IResult of any T.
 */
#pragma once

#include <string>
#include <utility>
#include <variant>

namespace qs::results {

template <class TValue>
struct Success {
  TValue Value;
  operator const TValue&() const { return Value; }
};

struct Failure {
  std::string Error;
  operator const std::string&() const { return Error; }
};

// A value, or the reason why there is none.
template <class T>
using IResult = std::variant<Success<T>, Failure>;

struct Result {
  template <class TValue>
  static Success<TValue> Succeed(TValue value) {
    return {std::move(value)};
  }
  static Failure Fail(std::string error) { return {std::move(error)}; }
};

}  // namespace qs::results
