/*
 * Checks that creating the drawing device leaves the default handling of SIGTERM in place, using
 * the previous handler that std::signal returns.
 */
#include <csignal>

#include "engine/render/RenderTest.h"

namespace engine {
namespace {

TEST_F(RenderTest, ASignalStillEndsAProgramThatDraws) { EXPECT_EQ(std::signal(SIGTERM, SIG_DFL), SIG_DFL); }

}  // namespace
}  // namespace engine
