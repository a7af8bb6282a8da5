/*
 * Checks how work gets to the main thread: Run executes at once there but queues from elsewhere,
 * Post queues in either case, and Drain runs the queue in order. The queue is shared by the whole
 * process, so the fixture clears it after each test.
 */
#include "base/main_thread.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>
#include <thread>

namespace qs {
namespace {

struct MainThreadTest : testing::Test {
  ~MainThreadTest() override { MainThread::Clear(); }

  Action Say(const char* word) {
    // The action refers to the fixture and must not stay queued beyond it.
    return [this, word] { Said += word; };
  }

  std::string Said;
};

TEST_F(MainThreadTest, WorkOfOtherThreadsRunsInOrderWhenDrained) {
  std::thread([this] {
    EXPECT_FALSE(MainThread::IsCurrent());
    MainThread::Run(Say("a"));
    MainThread::Post(Say("b"));
  }).join();
  EXPECT_EQ(Said, "");
  MainThread::Run(Say("now "));
  MainThread::Drain();
  EXPECT_EQ(Said, "now ab");
}

// Work that posts itself again can't keep a single Drain going forever.
TEST_F(MainThreadTest, WhatIsPostedMeanwhileWaitsForTheNextDrain) {
  MainThread::Post([this] {
    MainThread::Post(Say("later"));
    MainThread::Run(Say("inside "));
  });
  MainThread::Drain();
  EXPECT_EQ(Said, "inside ");
  MainThread::Drain();
  EXPECT_EQ(Said, "inside later");
}

// The throwing action is used up, not retried, and what is posted later lines up behind the
// actions left over.
TEST_F(MainThreadTest, AThrowLeavesTheRestQueuedInOrder) {
  MainThread::Post(Say("a"));
  MainThread::Post([] { throw std::runtime_error("broken"); });
  MainThread::Post(Say("b"));
  MainThread::Post(Say("c"));
  EXPECT_THROW(MainThread::Drain(), std::runtime_error);
  EXPECT_EQ(Said, "a");
  std::thread([this] { MainThread::Post(Say("d")); }).join();
  MainThread::Drain();
  EXPECT_EQ(Said, "abcd");
}

TEST_F(MainThreadTest, AnotherThreadCanTakeOver) {
  std::thread([] {
    MainThread::Record();
    EXPECT_TRUE(MainThread::IsCurrent());
  }).join();
  EXPECT_FALSE(MainThread::IsCurrent());
  // Takes the role back for the tests that follow.
  MainThread::Record();
  EXPECT_TRUE(MainThread::IsCurrent());
}

}  // namespace
}  // namespace qs
