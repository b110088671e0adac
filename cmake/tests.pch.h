// What nearly every test needs beside the common headers.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "common.pch.h"
