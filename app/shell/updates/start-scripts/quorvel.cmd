@echo off
rem Opens Quorvel with this computer's Node.js.
where node >nul 2>nul
if errorlevel 1 (
  echo Quorvel needs Node.js 20.19 or newer: https://nodejs.org
  pause
  exit /b 1
)
start "Quorvel" /min node "%~dp0start.mjs" %*
