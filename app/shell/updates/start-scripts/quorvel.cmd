@echo off
rem Opens Quorvel with the Node.js that lies in its folder.
for /f tokens^=4^ delims^=^" %%v in ('type "%~dp0installed.json"') do set version=%%v
start "Quorvel" /min "%~dp0%version%\node.exe" "%~dp0start.mjs" %*
